import { EDeviceType } from '@shared/enums/deviceType'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { Enum_Capability } from '../../protocol/numbers'
import type { MessageOf } from '../../protocol/messageTable'
import { HardwareError } from '../definitions/HardwareError'
import {
  existCapability,
  fixFeaturesFirmwareVersion,
  getDeviceFirmwareVersion,
  getDeviceType,
} from '../facts/deviceFacts'
import type { Features } from '../facts/Features'
import { isAtLeast } from '../facts/versions'
import type { MethodDevice } from '../methods/frame/MethodDevice'
import type { TransportManager } from '../transport/TransportManager'
import { DeviceCommands, type DevicePrompts } from './DeviceCommands'
import { describeDevice, type DeviceMessage } from './describeDevice'
import type { SessionCache } from './SessionCache'
import { untilAborted } from './untilAborted'

/** A device that is reached tells about itself at once. */
const initializeTimeout = 25_000

const hardened = 2 ** 31
const firstTestAddress: MessageOf<'GetAddress'> = {
  address_n: [hardened + 44, hardened + 1, hardened, 0, 0],
  coin_name: 'Testnet',
  script_type: 'SPENDADDRESS',
  show_display: false,
}

type SessionOptions = {
  /** Whose sessions may be gone on with. */
  deviceId?: string
  /** The hidden wallet to open; empty for the standard wallet. Without it, the device asks anew. */
  passphraseState?: string
  deriveCardano?: boolean
  timeoutMs?: number
}

type OpenWallet = { passphraseState: string | undefined; unlockedAttachPin: boolean }

/** A device in the hands of one call. It is of no use to anybody afterwards. */
export class Device implements MethodDevice {
  /** By which the transport finds it. */
  readonly connectId: string
  private readonly transports: TransportManager
  private readonly sessions: SessionCache
  private readonly signal: AbortSignal
  private readonly prompts: DevicePrompts

  /** The call's own was found open. */
  isWalletOpen = false
  /** Whoever typed the passphrase may want to be asked again next time. */
  remembersSession = true
  private session = ''
  private openCommands: DeviceCommands | undefined
  private told: Features | undefined
  /** Opens a hidden wallet: it isn't part of the features that callers get. */
  private sessionId: string | undefined

  constructor(options: {
    connectId: string
    transports: TransportManager
    sessions: SessionCache
    /** Ends with the call. */
    signal: AbortSignal
    createPrompts: (device: Device) => DevicePrompts
  }) {
    this.connectId = options.connectId
    this.transports = options.transports
    this.sessions = options.sessions
    this.signal = options.signal
    this.prompts = options.createPrompts(this)
    this.signal.addEventListener('abort', () => this.stop(), { once: true })
  }

  get features(): Features | undefined {
    return this.told
  }

  get messageVersion(): MethodDevice['messageVersion'] {
    return this.transports.getMessageVersion(this.session)
  }

  get commands(): DeviceCommands {
    if (!this.openCommands) throw new HardwareError(HardwareErrorCode.DeviceNotFound)
    return this.openCommands
  }

  /** A device that restarted has to be connected anew. */
  async acquire({ isRestarted = false }: { isRestarted?: boolean } = {}): Promise<void> {
    const transport = this.transports.getTransport()
    const { signal, prompts } = this
    signal.throwIfAborted()
    const { uuid: session } = await untilAborted(signal, transport.acquire(this.connectId, isRestarted))
    this.session = session
    this.openCommands = new DeviceCommands({ transport, session, signal, prompts })
  }

  /** Ends what the device was doing, and opens a session. */
  async initialize({
    deviceId,
    passphraseState,
    deriveCardano,
    timeoutMs = initializeTimeout,
  }: SessionOptions = {}): Promise<Features> {
    const isKnown = deviceId && passphraseState !== undefined
    const slow = new AbortController()
    const timer = setTimeout(
      () => slow.abort(new HardwareError(HardwareErrorCode.DeviceInitializeFailed)),
      timeoutMs,
    )
    try {
      const answer = this.commands.typedCall('Initialize', 'Features', {
        session_id: isKnown ? this.sessions.get({ deviceId, passphraseState }) : undefined,
        passphrase_state: passphraseState || undefined,
        derive_cardano: deriveCardano || undefined,
        is_contains_attach: true,
      })
      return this.keepFeatures((await untilAborted(slow.signal, answer)).message)
    } finally {
      clearTimeout(timer)
      if (slow.signal.aborted) this.transports.getTransport().cancel(this.session)
    }
  }

  async readFeatures(): Promise<Features> {
    return this.keepFeatures((await this.commands.typedCall('GetFeatures', 'Features')).message)
  }

  /** Asks for the PIN where it is needed. */
  async unlockDevice(): Promise<Features> {
    if (!this.knowsWallets) {
      // It asks for its PIN before it tells an address.
      await this.commands.typedCall('GetAddress', 'Address', firstTestAddress)
      return this.readFeatures()
    }
    const { message } = await this.commands.typedCall('UnLockDevice', 'UnLockDeviceResponse')
    this.told = { ...(this.told ?? (await this.readFeatures())), ...message }
    return this.told
  }

  async lockDevice(): Promise<void> {
    await this.commands.typedCall('LockDevice', 'Success')
  }

  /** Asks for the passphrase unless the session has it, and remembers the session. */
  async getPassphraseState({ expected }: { expected?: string } = {}): Promise<OpenWallet> {
    if (this.told?.unlocked === false) await this.unlockDevice()
    const wallet = await this.queryPassphraseState(expected)
    const { passphraseState } = wallet
    // What an attached PIN opened is open without a session.
    if (passphraseState && !wallet.unlockedAttachPin) this.keepSession(passphraseState)
    return wallet
  }

  /** The next call for this wallet goes on with the session. */
  keepSession(passphraseState: string): void {
    const deviceId = this.remembersSession && this.told?.device_id
    if (deviceId && this.sessionId) this.sessions.set({ deviceId, passphraseState }, this.sessionId)
  }

  forgetSessions(): void {
    if (this.told?.device_id) this.sessions.forgetDevice(this.told.device_id)
  }

  toMessageObject(): DeviceMessage | null {
    return this.told ? describeDevice({ connectId: this.connectId, features: this.told }) : null
  }

  /** The device is told, too: it may wait for its button. */
  private stop(): void {
    const transport = this.transports.getTransport()
    transport.cancel(this.connectId)
    if (this.openCommands) void transport.post(this.session, 'Cancel').catch(() => undefined)
  }

  private async queryPassphraseState(expected: string | undefined): Promise<OpenWallet> {
    if (!this.knowsWallets) {
      // The first address of the test network names the wallet.
      const { message } = await this.commands.typedCall('GetAddress', 'Address', firstTestAddress)
      return { passphraseState: message.address, unlockedAttachPin: false }
    }
    const { message } = await this.commands.typedCall('GetPassphraseState', 'PassphraseState', {
      passphrase_state: expected || undefined,
    })
    this.sessionId = message.session_id ?? this.sessionId
    return {
      passphraseState: message.passphrase_state,
      unlockedAttachPin: message.unlocked_attach_pin ?? false,
    }
  }

  /** Older firmware can neither be asked to unlock nor which wallet is open. */
  private get knowsWallets(): boolean {
    const { told } = this
    if (existCapability(told, Enum_Capability.Capability_AttachToPin)) return true
    return (
      getDeviceType(told) === EDeviceType.Ulvo &&
      isAtLeast(getDeviceFirmwareVersion(told).join('.'), '4.15.0')
    )
  }

  private keepFeatures({ session_id, ...features }: Features): Features {
    this.sessionId = session_id ?? this.sessionId
    // Older firmware doesn't tell, and has nothing to unlock then.
    this.told = fixFeaturesFirmwareVersion({ ...features, unlocked: features.unlocked ?? true })
    this.transports.reconfigure(this.session, this.told)
    return this.told
  }
}
