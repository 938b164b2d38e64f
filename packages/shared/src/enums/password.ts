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

/** Why a service asks for the password. It decides whether the cached one will do. */
export enum EReasonForNeedPassword {
  CreateOrRemoveWallet = 'CreateOrRemoveWallet',
  CreateTransaction = 'CreateTransaction',
  /** The list of allowed recipients can't hold: sites name whom they like, and anybody may be the other side of a swap. */
  PayAnybody = 'PayAnybody',
  /** Always entered anew. */
  Security = 'Security',
  LightningNetworkAuth = 'LightningNetworkAuth',
  Default = 'Default',
}
