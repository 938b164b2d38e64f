/** Why the work with a backup card failed: for reasons of the phone, the connection, the PIN or the card. */
export enum CardErrors {
  InitChannel = 1000,
  NotExistsNFC = 1001,
  NotEnableNFC = 1002,
  NotNFCPermission = 1003,
  ConnectionFail = 2001,
  InterruptError = 2002,
  /** Another card than the one before. */
  DeviceMismatch = 2003,
  UserCancel = 2004,
  PasswordWrong = 3001,
  InputPasswordEmpty = 3002,
  NotSetPassword = 3003,
  InitPasswordError = 3004,
  CardLock = 3005,
  UpperErrorAutoReset = 3006,
  ExecFailure = 4000,
  /** It holds a backup already. */
  InitializedError = 4001,
  /** It holds none. */
  NotInitializedError = 4002,
}
