/*
 * Builds the answer to "who are you" from the stored state, the way it was unlocked and the
 * session. It only reads, so it can be asked at any time without a PIN. Secrets such as the PIN,
 * the phrase and passphrases appear just as yes or no.
 */
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { Enum_Capability } from '@hardware-sdk/protocol/numbers'
import type { DeviceState } from './DeviceState'
import { models } from './models'

const { Capability_Bitcoin_like } = Enum_Capability
/**
 * The values of a numeric enum include its names, as in { A: 1, 1: 'A' }; the filter keeps the 1.
 */
const capabilities = Object.values(Enum_Capability).filter((value) => typeof value === 'number')

/** Also by which a search finds it. */
export const getBluetoothName = ({ model }: DeviceState): string => `${models[model].name} (simulated)`

const describeVersion = (version: string) => {
  // "4.10.2" becomes 4, 10 and 2; as numbers, 10 counts as later than 9.
  const [major_version, minor_version, patch_version] = version.split('.').map(Number)
  return { major_version, minor_version, patch_version }
}

/** What the device tells everybody, also while it is locked. */
export function describeFeatures({
  state,
  unlockedBy,
  sessionId,
}: {
  state: DeviceState
  unlockedBy: 'pin' | 'attachedPin' | undefined
  sessionId: string
}): MessageOf<'Features'> {
  const { code, name } = models[state.model]
  const { firmware, ble, boot } = state.versions
  const always = {
    kelvra_device_type: code,
    kelvra_serial_no: state.serialNumber,
    kelvra_firmware_version: firmware,
    kelvra_boot_version: boot,
    kelvra_ble_version: ble,
    kelvra_ble_name: getBluetoothName(state),
    model: name,
    fw_vendor: state.isBitcoinOnly ? 'Kelvra Bitcoin-only' : 'Kelvra',
    firmware_present: true,
    bootloader_mode: state.isInBootloader,
    battery_level: state.isBatteryLow ? 1 : 4,
  }
  // In the bootloader the version is the bootloader's own, and everything about wallet, session
  // and settings is left out.
  if (state.isInBootloader) return { ...always, ...describeVersion(boot) }
  return {
    ...always,
    ...describeVersion(firmware),
    capabilities: state.isBitcoinOnly
      ? capabilities.filter((value) => value !== Capability_Bitcoin_like)
      : capabilities,
    device_id: state.deviceId,
    session_id: sessionId,
    label: state.label,
    language: state.language,
    flags: state.flags,
    initialized: state.phrase !== undefined,
    needs_backup: state.needsBackup,
    unlocked: unlockedBy !== undefined,
    unlocked_attach_pin: unlockedBy === 'attachedPin',
    pin_protection: state.pin !== undefined,
    passphrase_protection: state.hasPassphrases,
    passphrase_always_on_device: state.arePassphrasesTypedHere,
    attach_to_pin_user: state.attachedPin !== undefined,
    auto_lock_delay_ms: state.autoLockDelayMs,
  }
}
