export { HistorySkeleton } from './HistorySkeleton'
export { OverviewSkeleton } from './OverviewSkeleton'
