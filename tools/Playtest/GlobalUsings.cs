global using System.Numerics;
global using Tarnmere.Engine;
global using Tarnmere.Engine.Interface;
global using Tarnmere.Engine.Scene;
global using Tarnmere.Game.Data;
global using Tarnmere.Game.Data.Player;
global using Tarnmere.Game.UI;
global using static Tarnmere.Playtest.GameState;
