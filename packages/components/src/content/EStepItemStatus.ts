/** How far one of several steps has come. */
export enum EStepItemStatus {
  Inactive = 'Inactive',
  Loading = 'Loading',
  Done = 'Done',
  Failed = 'Failed',
}
