/*
 * Answers the messages by which the app opens a session, reads the device's features, locks or
 * unlocks it and learns which wallet is open. The handlers hold no state of their own: the
 * firmware does the work, and where an answer tells of the device, describe() is called after the
 * change.
 */
import type { AnyMessage } from '@hardware-sdk/protocol/messageTable'
import { describeWallet } from './describeWallet'
import type { FirmwareHandlers } from './Firmware'

export const succeed = (message: string): AnyMessage => ({ type: 'Success', message: { message } })

export const sessionHandlers: FirmwareHandlers = {
  Initialize: async ({ session_id }, firmware) => {
    firmware.openSession(session_id)
    return { type: 'Features', message: firmware.describe() }
  },
  GetFeatures: async (_fields, firmware) => ({ type: 'Features', message: firmware.describe() }),

  LockDevice: async (_fields, firmware) => {
    firmware.lock()
    return succeed('Locked')
  },
  UnLockDevice: async (_fields, firmware) => {
    await firmware.unlock()
    const { unlocked, unlocked_attach_pin, passphrase_protection } = firmware.describe()
    return { type: 'UnLockDeviceResponse', message: { unlocked, unlocked_attach_pin, passphrase_protection } }
  },
  GetPassphraseState: async (_fields, firmware) => {
    // getPhrase() has to settle first, so that describe() gives the session and the kind of
    // unlocking as they are by then.
    const passphrase_state = describeWallet(await firmware.getPhrase())
    const { session_id, unlocked_attach_pin } = firmware.describe()
    return { type: 'PassphraseState', message: { passphrase_state, session_id, unlocked_attach_pin } }
  },
}
