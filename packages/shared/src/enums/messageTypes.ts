// Kinds of messages to sign, one enum per chain that has kinds of its own.

export enum EMessageTypesCommon {
  /** Plain text. */
  SIMPLE_SIGN = 'SIMPLE_SIGN',
  /** Bytes, given as hex. */
  HEX_MESSAGE = 'HEX_MESSAGE',
}

export enum EMessageTypesEth {
  ETH_SIGN = 'ETH_SIGN',
  PERSONAL_SIGN = 'PERSONAL_SIGN',
  TYPED_DATA_V1 = 'TYPED_DATA_V1',
  TYPED_DATA_V3 = 'TYPED_DATA_V3',
  TYPED_DATA_V4 = 'TYPED_DATA_V4',
}

/** Dapps and devices know these by their texts. */
export enum EMessageTypesBtc {
  ECDSA = 'ecdsa',
  BIP322 = 'bip322-simple',
}

export enum EMessageTypesAptos {
  SIGN_MESSAGE = 'SIGN_MESSAGE',
  SIGN_IN = 'SIGN_IN',
}

export enum EMessageTypesSolana {
  SIGN_MESSAGE = 'SIGN_MESSAGE',
  SIGN_OFFCHAIN_MESSAGE = 'SIGN_OFFCHAIN_MESSAGE',
}

export enum EMessageTypesTon {
  SIGN_DATA = 'SIGN_DATA',
  SIGN_PROOF = 'SIGN_PROOF',
}

export enum EMessageTypesTron {
  SIGN_MESSAGE = 'SIGN_MESSAGE',
  SIGN_MESSAGE_V2 = 'SIGN_MESSAGE_V2',
}
