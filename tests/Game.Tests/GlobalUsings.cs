global using System.Numerics;
global using Tarnmere.Engine;
global using Tarnmere.Engine.Drawing;
global using Tarnmere.Engine.Interface;
global using Tarnmere.Engine.Scene;
global using Tarnmere.Engine.Tasks;
global using Tarnmere.Engine.Tests;
global using Xunit;
