/** What a hardware device says about itself: the fields that the app reads, among others. */
export type DeviceFeatures = {
  device_id?: string | null
  kelvra_serial_no?: string | null
  kelvra_firmware_version?: string | null
  label?: string | null
  passphrase_protection?: boolean | null
  unlocked_attach_pin?: boolean | null
  [field: string]: unknown
}
