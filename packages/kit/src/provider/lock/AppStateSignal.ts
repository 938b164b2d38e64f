/** Whether a return to the app is followed by a check of the lock. */
export class AppStateSignal {
  static readonly instance = new AppStateSignal()

  state: 'on' | 'off' = 'on'

  pause(): void {
    this.state = 'off'
  }

  resume(): void {
    this.state = 'on'
  }

  isOff(): boolean {
    return this.state === 'off'
  }
}
