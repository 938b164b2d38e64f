export enum ERestoreResult {
  SUCCESS = 'success',
  WRONG_PASSWORD = 'wrong_password',
  /** The backup can't be read. */
  UNKNOWN_ERROR = 'unknown_error',
}
