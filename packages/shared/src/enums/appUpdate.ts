/** Steps of an app update, in the order in which they follow each other. */
export enum EAppUpdateStatus {
  notify = 'notify',
  downloadPackage = 'downloadPackage',
  downloadPackageFailed = 'downloadPackageFailed',
  downloadASC = 'downloadASC',
  downloadASCFailed = 'downloadASCFailed',
  verifyASC = 'verifyASC',
  verifyASCFailed = 'verifyASCFailed',
  verifyPackage = 'verifyPackage',
  verifyPackageFailed = 'verifyPackageFailed',
  ready = 'ready',
  failed = 'failed',
  done = 'done',
  manualInstall = 'manualInstall',
  updateIncomplete = 'updateIncomplete',
}

export enum EUpdateStrategy {
  manual = 'manual',
  seamless = 'seamless',
  force = 'force',
}

export enum EUpdateFileType {
  appPackage = 'appPackage',
  jsBundle = 'jsBundle',
}
