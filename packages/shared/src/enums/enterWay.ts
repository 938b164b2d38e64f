/** From where the market was entered. */
export enum EEnterWay {
  HomeTab = 'HomeTab',
  Search = 'Search',
  Link = 'Link',
  Others = 'Others',
  ExtensionPopup = 'ExtensionPopup',
  ExtensionSidePanel = 'ExtensionSidePanel',
}
