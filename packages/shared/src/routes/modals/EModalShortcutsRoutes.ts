/**
 * Names a single page, which is opened without any params.
 */
export enum EModalShortcutsRoutes {
  ShortcutsPreview = 'ShortcutsPreview',
}

export type ModalShortcutsParamList = {
  [EModalShortcutsRoutes.ShortcutsPreview]: undefined
}
