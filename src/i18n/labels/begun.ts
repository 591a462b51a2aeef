/** Fixed texts of labels in the languages whose translation has only begun; what they lack shows in Chinese. */
export const begun = {
  tc: {
    Login: { changeLanguage: '切換語言', chagePlayer: '切換帳號', loginTip1: '選擇語言' },
    other: { return1: '返回', yes: '確定' },
    panel_network: { contentLabel: '您的網路環境似乎有點差\n請稍後' },
  },
  fr: {
    Login: { changeLanguage: 'Changer de langue', chagePlayer: 'Changer de compte', loginTip1: 'Choisir une langue' },
    other: { return1: 'Retour', yes: 'OK' },
    panel_network: { contentLabel: 'Votre connexion semble lente.\nVeuillez patienter.' },
  },
  ko: {
    Login: { changeLanguage: '언어 변경', chagePlayer: '계정 변경', loginTip1: '언어 선택' },
    other: { return1: '돌아가기', yes: '확인' },
    panel_network: { contentLabel: '네트워크 연결이 원활하지 않습니다.\n잠시만 기다려 주세요.' },
  },
  ja: {
    Login: { changeLanguage: '言語を変更', chagePlayer: 'アカウント変更', loginTip1: '言語を選択' },
    other: { return1: '戻る', yes: 'OK' },
    panel_network: { contentLabel: '通信環境が良くないようです。\nしばらくお待ちください。' },
  },
  sp: {
    Login: { changeLanguage: 'Cambiar idioma', chagePlayer: 'Cambiar cuenta', loginTip1: 'Elegir un idioma' },
    other: { return1: 'Volver', yes: 'Aceptar' },
    panel_network: { contentLabel: 'Su conexión parece lenta.\nEspere, por favor.' },
  },
  ge: {
    Login: { changeLanguage: 'Sprache wechseln', chagePlayer: 'Konto wechseln', loginTip1: 'Sprache wählen' },
    other: { return1: 'Zurück', yes: 'OK' },
    panel_network: { contentLabel: 'Ihre Verbindung scheint langsam.\nBitte warten Sie.' },
  },
};
