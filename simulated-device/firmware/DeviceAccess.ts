import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceState } from './DeviceState'

/** An app's session remembers the passphrase that was typed in it. */
type Session = { id: string; passphrase?: string }

const createSession = (): Session => ({
  id: bytesHelpers.bytesToHex(crypto.getRandomValues(new Uint8Array(32))),
})

/** Who may use the device, and which wallet is open. Gone with the power. */
export class DeviceAccess {
  session = createSession()
  private readonly sessions = new Map<string, Session>()
  private openedBy: 'pin' | 'attachedPin' | undefined
  private lastUsedAt = 0
  private readonly now: () => number

  constructor(now: () => number) {
    this.now = now
  }

  /** Nothing while it is locked. */
  getUnlockedBy({ pin, autoLockDelayMs }: DeviceState): 'pin' | 'attachedPin' | undefined {
    if (pin === undefined) return 'pin'
    return this.now() - this.lastUsedAt < autoLockDelayMs ? this.openedBy : undefined
  }

  unlock(by: 'pin' | 'attachedPin'): void {
    this.openedBy = by
    this.lastUsedAt = this.now()
  }

  stayAwake(state: DeviceState): void {
    if (this.getUnlockedBy(state)) this.lastUsedAt = this.now()
  }

  lock(): void {
    this.openedBy = undefined
  }

  openSession(id: string | undefined): void {
    this.session = (id && this.sessions.get(id)) || createSession()
  }

  keepPassphrase(passphrase: string): void {
    this.session.passphrase = passphrase
    this.sessions.set(this.session.id, this.session)
  }

  forgetSessions(): void {
    this.sessions.clear()
    this.session = createSession()
  }
}
