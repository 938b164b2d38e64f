import { createPerf } from '@shared/helpers/createPerf'
import { EPerformanceTimerLogNames } from '@shared/helpers/EPerformanceTimerLogNames'

/** Times how the home page's tokens are brought together. */
export const perfTokenListView = createPerf({
  name: EPerformanceTimerLogNames.allNetwork__TokenListView,
  keepPrevDetail: true,
})
