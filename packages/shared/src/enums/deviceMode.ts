/** What a hardware device is ready for. */
export enum EKelvraDeviceMode {
  bootloader = 'bootloader',
  /** It has no wallet yet. */
  notInitialized = 'notInitialized',
  /** Its wallet can't be backed up. */
  backupMode = 'backupMode',
  normal = 'normal',
}
