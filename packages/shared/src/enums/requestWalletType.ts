/** What requests to our servers say about the wallet they are made for. */
export enum ERequestWalletTypeEnum {
  HD = 'hd',
  PRIVATE_KEY = 'private-key',
  WATCHED_ONLY = 'watched-only',
  HW = 'hw',
  HW_TARNEL = 'hw-tarnel',
  HW_TARNEL1S = 'hw-tarnel1s',
  HW_TARNELAUMER = 'hw-tarnelAumer',
  HW_ZELK = 'hw-zelk',
  HW_HAVRA = 'hw-havra',
  HW_ULVO = 'hw-ulvo',
  HW_QRCODE = 'hw-qrcode',
  URL = 'url',
  THIRD_PARTY = 'third-party',
  UNKNOWN = 'unknown',
}
