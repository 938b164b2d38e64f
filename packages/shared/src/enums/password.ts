export enum EPasswordMode {
  /** Six characters. */
  PASSCODE = 'passcode',
  PASSWORD = 'password',
}

/** What a password prompt shows: the form for a first password, or the question for the one that is set. */
export enum EPasswordPromptType {
  PASSWORD_SETUP = 'setup',
  PASSWORD_VERIFY = 'verify',
}

/** Where one check of an entered password, or of the user's finger or face, stands. */
export enum EPasswordVerifyStatus {
  DEFAULT = 'default',
  VERIFYING = 'verifying',
  VERIFIED = 'verified',
  ERROR = 'error',
}

/** Why a service asks for the password. It decides whether the cached one will do, and what the question says. */
export enum EReasonForNeedPassword {
  CreateOrRemoveWallet = 'CreateOrRemoveWallet',
  /** Protected as the one above. */
  RemoveWallet = 'RemoveWallet',
  CreateTransaction = 'CreateTransaction',
  /** The list of allowed recipients can't hold: sites name whom they like, and anybody may be the other side of a swap. */
  PayAnybody = 'PayAnybody',
  /** Always entered anew. Whoever asks says what for. */
  Security = 'Security',
  // Always entered anew, too.
  RevealSecret = 'RevealSecret',
  ChangeProtection = 'ChangeProtection',
  DeveloperMode = 'DeveloperMode',
  DeleteBackup = 'DeleteBackup',
  DeleteKelvraId = 'DeleteKelvraId',
  /** Orders at the perpetuals exchange, and what they need. */
  Trade = 'Trade',
  LightningNetworkAuth = 'LightningNetworkAuth',
  Default = 'Default',
}

/** The question says what the password is for, without the help of who asks. */
export type ExplainedReason = Exclude<EReasonForNeedPassword, EReasonForNeedPassword.Security>
