/**
 * Tells keyrings apart by kind; `KeyringBase` compares these values.
 */
export enum EVaultKeyringTypes {
  hd = 'hd',
  qr = 'qr',
  hardware = 'hardware',
  imported = 'imported',
  watching = 'watching',
  external = 'external',
}
