/** Longer than it takes to use another app or device. Whoever picks up the phone after that may be anybody. */
const mostMinutesAway = 10

/** Whether the user has been sent to another app or device, so that the app locks later. */
export class AppStateSignal {
  static readonly instance = new AppStateSignal()

  state: 'on' | 'off' = 'on'

  pause(): void {
    this.state = 'off'
  }

  resume(): void {
    this.state = 'on'
  }

  /** How long the app stays open at least when it is left alone. */
  leastMinutes(): number {
    return this.state === 'off' ? mostMinutesAway : 0
  }
}
