using Tarnmere.Game.Core.Assets;
using Tarnmere.Game.Core.Localisation;

namespace Tarnmere.Game.App.Logo;

/// <summary>The logo window's texts in one language. They are in code because it opens before the tables are loaded.</summary>
internal sealed record LogoTexts(string Checking, string Preparing, string EntersWithout, string WrongClock, string NoConnection, string Loading,
    string Support)
{
    static readonly Dictionary<LanguageEnum, LogoTexts> All = new()
    {
        [LanguageEnum.English] = new(
            "Fetching resources...", "Preparing for download...",
            "Network error, update failed. Launching current version.",
            "Incorrect device time, update failed.",
            "Please check the network and try again!", "Loading...", "Support"),
        [LanguageEnum.Japanese] = new(
            "更新内容チェック中...", "ダウンロード中...",
            "接続エラーで更新が中断されました。ゲームを再起動しています。",
            "デバイスの時間異常で更新できません。",
            "ネットワークに接続してもう一度お試しください！", "読み込み中...", "サポート"),
        [LanguageEnum.German] = new(
            "Updates werden abgerufen...", "Ressourcen werden heruntergeladen...",
            "Fehlgeschlagen! Betritt das Spiel mit der Originalversion.",
            "Falsche Gerätezeit, Aktualisierung fehlgeschlagen.",
            "Bitte überprüfen Sie das Netzwerk und versuchen Sie es erneut!", "Lädt...", "Support"),
        [LanguageEnum.Russian] = new(
            "Получение ресурсов...", "Подготовка к загрузке...",
            "Подключение к сети нестабильно, попробуйте обновить позже.",
            "Время устройства некорректно, обновление не удалось.",
            "Проверьте подключение к сети и повторите попытку!", "Загрузка...", "Поддержка"),
        [LanguageEnum.Polish] = new(
            "Pobieranie aktualizacji...", "Pobieranie zasobów...",
            "Niepowodzenie! Wejdź do gry w oryginalnej wersji.",
            "Nieprawidłowy czas urządzenia, aktualizacja nieudana.",
            "Proszę sprawdzić sieć i spróbować ponownie!", "Ładowanie...", "Wsparcie"),
        [LanguageEnum.Portuguese] = new(
            "Obtendo recursos…", "Preparando para a baixa...",
            "Erro de rede, atualização falhou. Iniciando versão atual.",
            "Hora do dispositivo incorreta, atualização falhou.",
            "Por favor verifique sua conexão com a internet e tente novamente!", "Carregando...", "Supporto"),
        [LanguageEnum.French] = new(
            "Récupérant des ressources ...", "Préparation au téléchargement ...",
            "Erreur réseau, mise à jour échouée. Lancement de la version actuelle.",
            "Heure de l'appareil incorrecte, mise à jour échouée.",
            "S'il vous plaît, vérifiez votre connexion à internet et réessayez !", "Chargement", "Aide"),
        [LanguageEnum.Spanish] = new(
            "Obteniendo recursos...", "Preparando para descargar...",
            "Error de conexión, actualización fallida. Se está iniciando la versión actual.",
            "Hora del dispositivo incorrecta, actualización fallida.",
            "¡Comprueba tu conexión a Internet e inténtalo de nuevo!", "Cargando", "Soporte"),
        [LanguageEnum.Italian] = new(
            "Ottenendo risorse...", "Preparando per la scarica...",
            "Errore di rete, aggiornamento non riuscito. Avvio della versione corrente.",
            "Orario dispositivo errato, aggiornamento fallito",
            "Per favore controlla la tua connessione Internet e prova di nuovo!", "Caricamento", "Supporto"),
        [LanguageEnum.Korean] = new(
            "업데이트 내용 확인 중...", "다운로드 중...",
            "연결 오류로 인해 업데이트가 중단되었습니다. 게임을 재시작하고 있습니다.",
            "기기 시간 이상으로 업데이트 불가.",
            "네트워크에 연결한 후 다시 시도하세요!", "로딩중", "피드백"),
        [LanguageEnum.Zht] = new(
            "獲取內容中...", "準備下載中...",
            "網路異常，更新未完成。將以當前版本進入遊戲。",
            "設備時間不正確，導致無法更新。",
            "請檢查網路連接後重試！", "載入中...", "支援"),
        [LanguageEnum.Thai] = new(
            "ตรวจสอบการอัปเดต...", "กำลังดาวน์โหลด...",
            "เกิดข้อผิดพลาดในการเชื่อมต่อ อัปเดตถูกระงับ กำลังเริ่มเกมใหม่",
            "เวลาของอุปกรณ์ผิดปกติ อัปเดตไม่ได้",
            "กรุณาตรวจสอบเครือข่ายและลองอีกครั้ง!", "กำลังโหลด...", "สนับสนุน"),
        [LanguageEnum.Vietnamese] = new(
            "Kiểm tra cập nhật...", "Đang tải xuống...",
            "Lỗi mạng, cập nhật không thành công. Đang khởi chạy phiên bản hiện tại.",
            "Thời gian thiết bị bất thường, không thể cập nhật.",
            "Vui lòng kiểm tra mạng và thử lại!", "Đang tải...", "Hỗ Trợ"),
    };

    public static LogoTexts In(LanguageEnum language) => All.GetValueOrDefault(language, All[LanguageEnum.English]);

    /// <summary>The text of a <see cref="ContentState"/> below 0.</summary>
    public string Of(long state) => state switch
    {
        ContentState.Checking => Checking,
        ContentState.Preparing => Preparing,
        ContentState.EntersWithout => EntersWithout,
        ContentState.WrongClock => WrongClock,
        _ => NoConnection,
    };
}
