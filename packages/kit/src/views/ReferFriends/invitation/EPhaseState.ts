/** The introduction has two parts. */
export enum EPhaseState {
  next = 'next',
  join = 'join',
}
