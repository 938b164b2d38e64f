/** What is left to say of a payment that waits and that the network doesn't have. */
export enum ESendingState {
  /** It went out, or may have, and nobody has answered yet. */
  Unanswered = 'Unanswered',
  /** The network had it and has dropped it. It goes out again. */
  Lost = 'Lost',
  /** The network hasn't had it for a day, or has dropped what was told as refused. It goes out when the user says so. */
  Asleep = 'Asleep',
}
