/*
 * Turns one exchange into the set of functions that message handlers work with: questions to the
 * app, prompts to the owner, unlocking, and keys. What a handler asks travels on the exchange it
 * was called for, while state, lock and session belong to the device and outlive it. A wallet is
 * reached in a fixed order: `getPhrase` checks that there is one, then unlocks, then finds the
 * passphrase, and only then computes the seed. Refusals and wrong PINs are thrown as
 * `DeviceFailure`, so a handler's next step runs only after success.
 */
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { mnemonicToSeedAsync } from '@secret/phrasesAndKeys'
import { memoize } from '@shared/helpers/memoize'
import { deriveDeviceKey } from './deriveDeviceKey'
import { describeFeatures } from './describeFeatures'
import type { DeviceAccess } from './DeviceAccess'
import type { DeviceOwner, PinReason, Prompt } from './DeviceOwner'
import { DeviceFailure, type Question } from './DeviceSide'
import type { Exchange } from './Exchange'
import type { Firmware } from './Firmware'
import { models } from './models'
import { publishedPhrases } from './publishedPhrases'

const buttonCodes = {
  address: 'ButtonRequest_Address',
  publicKey: 'ButtonRequest_PublicKey',
  transaction: 'ButtonRequest_SignTx',
  message: 'ButtonRequest_SignMessage',
  setting: 'ButtonRequest_ProtectCall',
} as const satisfies Record<Question['kind'], string>

const pinRequests = {
  unlock: 'PinMatrixRequestType_Current',
  new: 'PinMatrixRequestType_NewFirst',
  repeat: 'PinMatrixRequestType_NewSecond',
  attached: 'PinMatrixRequestType_AttachToPin',
} as const satisfies Record<PinReason, string>

/**
 * The same phrase and passphrase give the same seed, so the slow stretching needn't be repeated
 * for each key.
 */
const getSeed = memoize(
  (mnemonic: string, passphrase: string) =>
    mnemonicToSeedAsync({ mnemonic, passphrase, useWebembedApi: false }),
  { max: 10 },
)

/** The digits 1 to 9 at new places. */
function shuffleDigits(): string {
  const order = crypto.getRandomValues(new Uint32Array(9))
  // Each digit is sorted by its own random number, drawn once. Drawing inside the comparison would
  // let it contradict itself and skew the order.
  return [...'123456789'].sort((a, b) => (order[Number(a) - 1] ?? 0) - (order[Number(b) - 1] ?? 0)).join('')
}

/** The device as one exchange has it: what it asks goes to that exchange's app. */
export function createFirmware({
  device,
  access,
  exchange,
  owner,
  files,
  writingMs,
}: {
  device: Pick<Firmware, 'state' | 'change' | 'lock' | 'restart' | 'showProgress'>
  access: DeviceAccess
  exchange: Exchange
  owner: DeviceOwner
  files: Firmware['files']
  writingMs: number
}): Firmware {
  const sendToDevice = (code: MessageOf<'ButtonRequest'>['code']) =>
    exchange.ask({ type: 'ButtonRequest', message: { code } }, 'ButtonAck')

  async function askOwner(prompt: Prompt): Promise<string> {
    // Only undefined is a refusal. An empty string is an answer, as for an empty passphrase.
    const answer = await exchange.untilEnd((signal) => owner.answer(prompt, signal))
    if (answer !== undefined) return answer
    throw new DeviceFailure(
      prompt.kind === 'pin' ? 'Failure_PinCancelled' : 'Failure_ActionCancelled',
      'Rejected on the device',
    )
  }

  /** The app tells where its user pressed, or that the PIN is typed on the device. */
  async function askPlaces(reason: PinReason, digits: string): Promise<string | undefined> {
    const shown = new AbortController()
    // Not awaited: the digits are only shown here, and the answer comes from the app.
    void owner.answer({ kind: 'pin', reason, digits, isTypedInApp: true }, shown.signal)
    try {
      const { type, message } = await exchange.ask(
        { type: 'PinMatrixRequest', message: { type: pinRequests[reason] } },
        ['PinMatrixAck', 'DravoPinInputOnDevice'],
      )
      if (type === 'DravoPinInputOnDevice') return undefined
      // Places count from 1. With the digits "739158246", the app's "13" means "79". A place
      // outside 1 to 9 becomes "?", which `chooseNewPin` refuses.
      return [...(message.pin ?? '')].map((place) => digits[Number(place) - 1] ?? '?').join('')
    } finally {
      // Takes the digits off the screen, also when the exchange fails.
      shown.abort()
    }
  }

  async function askPin(reason: PinReason): Promise<string> {
    const digits = shuffleDigits()
    if (models[device.state.model].hasTouchscreen) {
      await sendToDevice(reason === 'attached' ? 'ButtonRequest_AttachPin' : 'ButtonRequest_PinEntry')
    } else {
      const typed = await askPlaces(reason, digits)
      if (typed !== undefined) return typed
    }
    // Reached with a touchscreen, or when the app has handed the typing over to the device.
    return askOwner({ kind: 'pin', reason, digits, isTypedInApp: false })
  }

  async function unlock(): Promise<void> {
    const { state } = device
    if (access.getUnlockedBy(state)) return
    const pin = await askPin('unlock')
    if (pin === state.pin) access.unlock('pin')
    else if (pin === state.attachedPin?.pin) access.unlock('attachedPin')
    else throw new DeviceFailure('Failure_PinInvalid', 'The PIN is wrong')
    // Changes no field, but tells the listeners of `changes` that the device is unlocked now.
    device.change({})
  }

  async function askPassphrase(): Promise<string> {
    const { attachedPin, arePassphrasesTypedHere } = device.state
    const { message: answer } = await exchange.ask(
      { type: 'PassphraseRequest', message: { exists_attach_pin_user: attachedPin !== undefined } },
      'PassphraseAck',
    )
    if (answer.on_device_attach_pin) {
      if (!attachedPin || (await askPin('attached')) !== attachedPin.pin) {
        throw new DeviceFailure('Failure_PinInvalid', 'No hidden wallet has this PIN')
      }
      // From here on `getPassphrase` takes the passphrase from the state, without asking, until
      // the device is locked.
      access.unlock('attachedPin')
      return attachedPin.passphrase
    }
    if (!answer.on_device && !arePassphrasesTypedHere) return answer.passphrase ?? ''
    await sendToDevice('ButtonRequest_PassphraseEntry')
    return askOwner({ kind: 'passphrase' })
  }

  async function getPassphrase(): Promise<string> {
    const { state } = device
    if (!state.hasPassphrases) return ''
    // Comes before the session's passphrase: the PIN that unlocked the device decides which wallet
    // is open.
    if (access.getUnlockedBy(state) === 'attachedPin') return state.attachedPin?.passphrase ?? ''
    const known = access.session.passphrase
    if (known !== undefined) return known
    // Makes equal text equal: "é" may come as one character or as "e" with an accent, and would
    // otherwise open two wallets.
    const passphrase = (await askPassphrase()).normalize('NFKD')
    access.keepPassphrase(passphrase)
    return passphrase
  }

  async function getPhrase() {
    const { phrase } = device.state
    if (!phrase) throw new DeviceFailure('Failure_NotInitialized', 'The device has no wallet yet')
    // Must precede `getPassphrase`, which looks at which PIN has unlocked the device.
    await unlock()
    const mnemonic = publishedPhrases[phrase]
    const passphrase = await getPassphrase()
    return { mnemonic, passphrase, seed: await getSeed(mnemonic, passphrase) }
  }

  return {
    get state() {
      return device.state
    },
    change: device.change,
    lock: device.lock,
    restart: (changes) => {
      // Put off, as a restart ends the exchange through which the handler's answer still has to
      // go.
      setTimeout(() => device.restart(changes))
    },
    files,
    writingMs,
    showProgress: device.showProgress,
    describe: () =>
      describeFeatures({
        state: device.state,
        unlockedBy: access.getUnlockedBy(device.state),
        sessionId: access.session.id,
      }),
    openSession: (id) => access.openSession(id),
    ask: (question, expected) => exchange.ask(question, expected),
    confirm: async (question) => {
      // The app acknowledges first, then the owner decides. A refusal throws, so code after
      // `confirm` may rely on consent.
      await sendToDevice(buttonCodes[question.kind])
      await askOwner({ kind: 'question', question })
    },
    unlock,
    askOwner,
    askPin,
    getPhrase,
    getKey: async ({ address_n = [], curve }) =>
      deriveDeviceKey({ seed: (await getPhrase()).seed, address_n, curve }),
  }
}
