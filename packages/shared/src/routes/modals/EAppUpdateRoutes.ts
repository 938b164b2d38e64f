/**
 * Names the pages of an app update; none takes parameters.
 */
export enum EAppUpdateRoutes {
  UpdatePreview = 'UpdatePreview',
  WhatsNew = 'WhatsNew',
  DownloadVerify = 'DownloadVerify',
  ManualInstall = 'ManualInstall',
}

export type AppUpdateParamList = Record<EAppUpdateRoutes, undefined>
