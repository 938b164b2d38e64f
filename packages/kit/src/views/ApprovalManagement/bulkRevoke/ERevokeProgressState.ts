/** How far a whole run is. */
export enum ERevokeProgressState {
  InProgress = 'InProgress',
  Finished = 'Finished',
  /** Something else than its transactions got in the way. */
  Aborted = 'Aborted',
  Paused = 'Paused',
}
