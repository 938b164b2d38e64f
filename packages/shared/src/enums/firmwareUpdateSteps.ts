/** Where the screens of a firmware update are. */
export enum EFirmwareUpdateSteps {
  showCheckList = 'showCheckList',
  updateStart = 'updateStart',
  installing = 'installing',
}
