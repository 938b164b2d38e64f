import type { MessageTable } from '../messageTable'

/** Numbers from 1100. */
export const managementMessages = {
  KelvraGetFeatures: { $: 1100 },
  KelvraFeatures: {
    $: 1101,
    kelvra_device_type: '1 string',
    kelvra_serial_no: '2 string',
    kelvra_firmware_version: '3 string',
    kelvra_firmware_build_id: '4 string',
    kelvra_firmware_hash: '5 string',
    kelvra_boot_version: '6 string',
    kelvra_boot_build_id: '7 string',
    kelvra_boot_hash: '8 string',
    kelvra_ble_version: '9 string',
    kelvra_ble_build_id: '10 string',
    kelvra_ble_hash: '11 string',
    kelvra_ble_name: '12 string',
  },

  ResetDevice: {
    $: 1102,
    display_random: '1 bool',
    strength: '2 uint',
    passphrase_protection: '3 bool',
    pin_protection: '4 bool',
    language: '5 string',
    label: '6 string',
    u2f_counter: '7 uint',
    skip_backup: '8 bool',
    no_backup: '9 bool',
    backup_type: '10 uint',
  },
  RecoveryDevice: {
    $: 1103,
    word_count: '1 uint',
    passphrase_protection: '2 bool',
    pin_protection: '3 bool',
    language: '4 string',
    label: '5 string',
    enforce_wordlist: '6 bool',
    type: '7 uint',
    u2f_counter: '8 uint',
    dry_run: '9 bool',
  },
  BackupDevice: { $: 1104 },
  WipeDevice: { $: 1105 },
  ChangePin: { $: 1106, remove: '1 bool' },
  ApplyFlags: { $: 1107, flags: '1 uint' },
  ApplySettings: {
    $: 1108,
    language: '1 string',
    label: '2 string',
    use_passphrase: '3 bool',
    homescreen: '4 string',
    _passphrase_source: '5 uint',
    auto_lock_delay_ms: '6 uint',
    display_rotation: '7 uint',
    passphrase_always_on_device: '8 bool',
    safety_checks: '9 uint',
    experimental_features: '10 bool',
  },
  /** Pictures: what they are for, and as they are shown large, small and behind texts. */
  UploadResource: {
    $: 1109,
    res_type: '1 ResourceType',
    suffix: '2 string',
    data: '3 bytes',
    thumbnail_data: '4 bytes',
    blur_data: '5 bytes',
    nft_meta_data: '6 string',
  },

  RebootToBootloader: { $: 1110 },
  /** Into the loader of the bootloader. */
  DravoOutMessageSE: { $: 1111 },
  DeviceBackToBoot: { $: 1112 },

  DravoVerifyDeviceRequest: { $: 1113, data: '1 bytes' },
  DravoVerifyDeviceAck: { $: 1114, cert: '1 bytes', signature: '2 bytes' },
  SESignMessage: { $: 1115, message: '1 bytes' },
  SEMessageSignature: { $: 1116, signature: '1 bytes' },
  ReadSEPublicCert: { $: 1117 },
  SEPublicCert: { $: 1118, public_cert: '1 bytes' },

  SetU2FCounter: { $: 1119, u2f_counter: '1 uint' },
  GetNextU2FCounter: { $: 1120 },
  NextU2FCounter: { $: 1121, u2f_counter: '1 uint' },

  /** A piece of a file. `processed_byte` says how much of it the device took. */
  EmmcFile: {
    $: 1122,
    path: '1 string',
    len: '2 uint',
    offset: '3 uint',
    data: '4 bytes',
    processed_byte: '5 uint',
  },
  EmmcFileWrite: {
    $: 1123,
    file: '1 EmmcFile',
    overwrite: '2 bool',
    append: '3 bool',
    ui_percentage: '4 uint',
  },
  EmmcDirMake: { $: 1124, path: '1 string' },
  /** With all that is in it. */
  EmmcDirRemove: { $: 1125, path: '1 string' },
  /** Installs all images of a folder. */
  FirmwareUpdateEmmc: { $: 1126, path: '1 string', reboot_on_success: '2 bool' },
} as const satisfies MessageTable
