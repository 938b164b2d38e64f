/** Which of a device's firmwares a published build is of. The server's own names. */
export enum EFirmwareVerifyType {
  System = 'system',
  Bluetooth = 'bluetooth',
  Bootloader = 'bootloader',
}
