type Wallet = {
  deviceId: string
  /** Empty for the standard wallet. */
  passphraseState: string
}

/**
 * Which of its sessions a device has to go on with, so that nobody types a passphrase twice. Who knows a session's id
 * has the hidden wallet open: ids stay in memory, and out of every log.
 */
export class SessionCache {
  private readonly sessions = new Map<string, Map<string, string>>()

  get({ deviceId, passphraseState }: Wallet): string | undefined {
    return this.sessions.get(deviceId)?.get(passphraseState)
  }

  set({ deviceId, passphraseState }: Wallet, sessionId: string): void {
    const ofDevice = this.sessions.get(deviceId) ?? new Map<string, string>()
    this.sessions.set(deviceId, ofDevice.set(passphraseState, sessionId))
  }

  forgetDevice(deviceId: string): void {
    this.sessions.delete(deviceId)
  }
}
