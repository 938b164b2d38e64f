/** One run of the batch creation, as the screens follow it. */
export type BatchFlow = {
  progressInfo: {
    totalCount: number
    /** Accounts that weren't stored before. */
    createdCount: number
    progressTotal: number
    progressCurrent: number
  }
  isCreateFlowCancelled: boolean
  showUIProgress: boolean
  /** What a cancelled flow fails with. */
  errorMessage?: string
}
