/*
 * Answers the requests that set up, recover, wipe and configure the device, and those by which it
 * proves its origin. A handler gets the request's fields and the `Firmware` of its exchange, asks
 * the owner where needed, and then stores the result with `firmware.change`. Checks and questions
 * come before that change: they throw when they fail, so a request that is refused halfway leaves
 * the state as it was. `setUp` is the common end of creating and recovering a wallet.
 */
import { certify, signChallenge } from './certificate'
import { describeBuild } from './describeBuild'
import { DeviceFailure } from './DeviceSide'
import { createDeviceId, emptyDevice } from './DeviceState'
import { getBluetoothName } from './describeFeatures'
import type { Firmware, FirmwareHandlers } from './Firmware'
import { models } from './models'
import { isPhraseName, phraseNames, publishedPhrases, type PhraseName } from './publishedPhrases'
import { succeed } from './sessionHandlers'

const countWords = (name: PhraseName) => publishedPhrases[name].split(' ').length

const askSetting = (
  firmware: Firmware,
  title: string,
  rows: Record<string, string | number | boolean> = {},
) =>
  firmware.confirm({
    kind: 'setting',
    title,
    rows: Object.entries(rows).map(([label, value]) => ({ label, value: String(value) })),
  })

async function choosePhrase(firmware: Firmware, title: string, wordCount: number | undefined) {
  const fitting = phraseNames.filter((name) => countWords(name) === wordCount)
  // When no phrase has that many words, or no number was given, all of them are offered rather
  // than none.
  const choices = fitting.length > 0 ? fitting : phraseNames
  const chosen = await firmware.askOwner({ kind: 'phrase', title, choices })
  // The owner's answer is plain text, so it has to be checked before it can serve as a key of
  // `publishedPhrases`.
  if (isPhraseName(chosen)) return chosen
  throw new DeviceFailure('Failure_DataError', 'Not one of the published phrases')
}

async function chooseNewPin(firmware: Firmware): Promise<string> {
  const pin = await firmware.askPin('new')
  // There is no 0, as the shuffled digits are 1 to 9. Checking before the repetition spares the
  // owner from typing a useless PIN twice.
  if (!/^[1-9]{4,}$/.test(pin)) throw new DeviceFailure('Failure_PinInvalid', 'A PIN has four digits or more')
  if ((await firmware.askPin('repeat')) === pin) return pin
  throw new DeviceFailure('Failure_PinInvalid', 'The PINs differ')
}

async function checkPin(firmware: Firmware): Promise<void> {
  const { pin } = firmware.state
  // Asks even if the device is unlocked, unlike `firmware.unlock`, and takes only the main PIN,
  // not the one attached to a hidden wallet.
  if (pin === undefined || (await firmware.askPin('unlock')) === pin) return
  throw new DeviceFailure('Failure_PinInvalid', 'The PIN is wrong')
}

type WalletSettings = {
  label?: string
  language?: string
  u2f_counter?: number
  passphrase_protection?: boolean
  pin_protection?: boolean
}

async function setUp(
  firmware: Firmware,
  phrase: PhraseName,
  { label, language, u2f_counter, passphrase_protection, pin_protection }: WalletSettings,
  needsBackup: boolean,
): Promise<void> {
  // Chosen before anything is stored: if the owner cancels or the PINs differ, the device stays
  // empty.
  const pin = pin_protection ? await chooseNewPin(firmware) : undefined
  // `emptyDevice` comes first so that the fields below it win. The new id makes the device forget
  // its sessions, and with them passphrases kept for an earlier wallet.
  firmware.change({
    ...emptyDevice,
    deviceId: createDeviceId(),
    phrase,
    pin,
    label,
    language: language ?? emptyDevice.language,
    hasPassphrases: passphrase_protection ?? false,
    u2fCounter: u2f_counter ?? 0,
    needsBackup,
  })
}

const checkIsEmpty = ({ state }: Firmware) => {
  if (state.phrase) throw new DeviceFailure('Failure_ProcessError', 'The device has a wallet already')
}

const restartIntoBootloader = async (_fields: object, firmware: Firmware) => {
  await askSetting(firmware, 'Restart for an update')
  // Once restarted, the device refuses all but a few messages, those about features and updates.
  firmware.restart({ isInBootloader: true })
  return succeed('Restarting')
}

export const managementHandlers: FirmwareHandlers = {
  KelvraGetFeatures: async (_fields, { state }) => {
    const { model, versions, isBitcoinOnly } = state
    // The part becomes a piece of the field names: "ble" gives kelvra_ble_version,
    // kelvra_ble_build_id and kelvra_ble_hash.
    const describe = (part: keyof typeof versions) => {
      const version = versions[part]
      const { buildId, hash } = describeBuild(model, part, version, isBitcoinOnly)
      return {
        [`kelvra_${part}_version`]: version,
        [`kelvra_${part}_build_id`]: buildId,
        [`kelvra_${part}_hash`]: hash,
      }
    }
    return {
      type: 'KelvraFeatures',
      message: {
        kelvra_device_type: models[model].code,
        kelvra_serial_no: state.serialNumber,
        kelvra_ble_name: getBluetoothName(state),
        ...describe('firmware'),
        ...describe('ble'),
        ...describe('boot'),
      },
    }
  },

  ResetDevice: async ({ strength = 256, skip_backup, no_backup, ...settings }, firmware) => {
    checkIsEmpty(firmware)
    // Three words stand for 32 bits: a strength of 128 gives 12 words, 256 gives 24.
    const phrase = await choosePhrase(firmware, 'Choose the new wallet’s phrase', (strength / 32) * 3)
    await setUp(firmware, phrase, settings, !skip_backup && !no_backup)
    return succeed('The wallet is ready')
  },
  RecoveryDevice: async ({ word_count, dry_run, ...settings }, firmware) => {
    // A dry run only compares. It needs a device that has a wallet, so it must branch off before
    // `checkIsEmpty`.
    if (dry_run) {
      await firmware.unlock()
      const phrase = await choosePhrase(firmware, 'Which phrase did you write down?', word_count)
      if (phrase === firmware.state.phrase) return succeed('The phrase is right')
      throw new DeviceFailure('Failure_DataError', 'The device has another phrase')
    }
    checkIsEmpty(firmware)
    const phrase = await choosePhrase(firmware, 'Choose your phrase', word_count)
    // No backup is due, as the owner has just used the written phrase.
    await setUp(firmware, phrase, settings, false)
    return succeed('The wallet is recovered')
  },
  BackupDevice: async (_fields, firmware) => {
    if (!firmware.state.needsBackup) {
      throw new DeviceFailure('Failure_ProcessError', 'The phrase was written down already')
    }
    const { mnemonic } = await firmware.getPhrase()
    await askSetting(firmware, 'Write down your phrase', { Phrase: mnemonic })
    // Only after the owner's consent: a refusal leaves the backup due, so it can be asked for
    // again.
    firmware.change({ needsBackup: false })
    return succeed('The phrase is written down')
  },
  WipeDevice: async (_fields, firmware) => {
    await askSetting(firmware, 'Remove the wallet from this device')
    // Fields that `emptyDevice` doesn't name keep their values, as `change` merges.
    firmware.change({ ...emptyDevice, deviceId: createDeviceId() })
    return succeed('The device is empty')
  },

  ChangePin: async ({ remove }, firmware) => {
    await askSetting(firmware, remove ? 'Remove the PIN' : 'Change the PIN')
    await checkPin(firmware)
    // The old PIN stays until the new one was typed twice. Without an old one `checkPin` passes at
    // once, so this also sets the first PIN.
    firmware.change({ pin: remove ? undefined : await chooseNewPin(firmware) })
    return succeed(remove ? 'The PIN is removed' : 'The PIN is changed')
  },
  ApplyFlags: async ({ flags = 0 }, firmware) => {
    // Bits are added and none is cleared: 6 and 3 give 7.
    firmware.change({ flags: firmware.state.flags | flags })
    return succeed('The flags are set')
  },
  ApplySettings: async (fields, firmware) => {
    const { label, language, use_passphrase, passphrase_always_on_device, homescreen, ...others } = fields
    const { auto_lock_delay_ms, ...unknown } = others
    // Whatever is left after the known names were taken out is a setting the device lacks. One
    // such name refuses the whole request, so the app isn't told of a success that is only
    // partial.
    const [missing] = Object.keys(unknown)
    if (missing) throw new DeviceFailure('Failure_DataError', `The simulated device has no ${missing}`)
    // One bit for each point: 128 × 64 = 8192 bits, or 1024 bytes, or 2048 hex digits. An empty
    // string skips this check, as it removes the picture.
    if (homescreen && !models[firmware.state.model].hasTouchscreen && !/^[\da-f]{2048}$/i.test(homescreen)) {
      throw new DeviceFailure('Failure_DataError', 'The screen has 128 by 64 points')
    }
    await firmware.unlock()
    // Spreading false adds nothing, so the owner sees just the settings that were named. The
    // comparison with undefined matters: false, 0 and an empty text are values too. 60000 ms are
    // shown as "60 seconds".
    await askSetting(firmware, 'Change the settings', {
      ...(label !== undefined && { Name: label }),
      ...(language !== undefined && { Language: language }),
      ...(use_passphrase !== undefined && { Passphrase: use_passphrase ? 'On' : 'Off' }),
      ...(passphrase_always_on_device !== undefined && {
        'Type passphrases': passphrase_always_on_device ? 'On the device' : 'In the app',
      }),
      ...(auto_lock_delay_ms !== undefined && { 'Lock after': `${auto_lock_delay_ms / 1000} seconds` }),
      ...(homescreen !== undefined && { 'Home screen': 'Another one' }),
    })
    // Must name the same settings as the question above, or the owner would agree to something
    // else than what is stored. Switching passphrases on or off also ends the sessions.
    firmware.change({
      ...(label !== undefined && { label }),
      ...(language !== undefined && { language }),
      ...(use_passphrase !== undefined && { hasPassphrases: use_passphrase }),
      ...(passphrase_always_on_device !== undefined && {
        arePassphrasesTypedHere: passphrase_always_on_device,
      }),
      ...(auto_lock_delay_ms !== undefined && { autoLockDelayMs: auto_lock_delay_ms }),
      ...(homescreen !== undefined && { wallpaper: homescreen || undefined }),
    })
    return succeed('The settings are changed')
  },
  UploadResource: async ({ data }, firmware) => {
    // Without a touchscreen the picture comes as `homescreen` in ApplySettings, where its size is
    // checked.
    if (!models[firmware.state.model].hasTouchscreen) {
      throw new DeviceFailure('Failure_UnexpectedMessage', 'The device takes pictures as a setting')
    }
    await firmware.unlock()
    await askSetting(firmware, 'Show another picture on the home screen')
    firmware.change({ wallpaper: data })
    return succeed('The picture is there')
  },

  RebootToBootloader: restartIntoBootloader,
  DravoOutMessageSE: restartIntoBootloader,
  DeviceBackToBoot: restartIntoBootloader,

  // The challenge is read as hex. Certificate and signature belong together: `checkProof` takes
  // the public key from the certificate and checks the signature with it.
  DravoVerifyDeviceRequest: async ({ data }, firmware) => {
    await askSetting(firmware, 'Prove that this device is genuine')
    const { state } = firmware
    return {
      type: 'DravoVerifyDeviceAck',
      message: { cert: certify(state), signature: signChallenge(state, data) },
    }
  },
  // Gives the signature alone; the certificate for it comes from ReadSEPublicCert.
  SESignMessage: async ({ message }, firmware) => {
    await askSetting(firmware, 'Prove that this device is genuine')
    return { type: 'SEMessageSignature', message: { signature: signChallenge(firmware.state, message) } }
  },
  ReadSEPublicCert: async (_fields, { state }) => ({
    type: 'SEPublicCert',
    message: { public_cert: certify(state) },
  }),

  // Replaces the counter whatever it was, and a request without a number sets it to 0.
  SetU2FCounter: async ({ u2f_counter = 0 }, firmware) => {
    await askSetting(firmware, 'Set the counter of logins', { Counter: u2f_counter })
    firmware.change({ u2fCounter: u2f_counter })
    return succeed('The counter is set')
  },
  GetNextU2FCounter: async (_fields, firmware) => {
    await askSetting(firmware, 'Count on the logins')
    // With 7 stored, 8 is both kept and answered. It is stored before the answer goes out, so the
    // next request gets 9 and not 8 again.
    const u2f_counter = firmware.state.u2fCounter + 1
    firmware.change({ u2fCounter: u2f_counter })
    return { type: 'NextU2FCounter', message: { u2f_counter } }
  },
}
