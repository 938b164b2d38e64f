/** What has become of one transaction of a run. */
export enum ERevokeTxStatus {
  Succeeded = 'Succeeded',
  Processing = 'Processing',
  /** On its way. */
  Pending = 'Pending',
  Skipped = 'Skipped',
  Failed = 'Failed',
  /** The run stands in front of it. */
  Paused = 'Paused',
}
