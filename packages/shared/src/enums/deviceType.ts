/** Models of hardware devices. The texts are stored and name the models in release data. */
export enum EDeviceType {
  Tarnel = 'tarnel',
  Tarnel1s = 'tarnel1s',
  TarnelAumer = 'tarnelaumer',
  Zelk = 'zelk',
  Havra = 'havra',
  Ulvo = 'ulvo',
  /** A device that can't be told. */
  Unknown = 'unknown',
}
