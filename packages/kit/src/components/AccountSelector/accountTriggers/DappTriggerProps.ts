import type { StackProps } from '@components/index'

export type DappTriggerProps = Omit<StackProps, 'children' | 'onPress'> & {
  num: number
  disabled?: boolean
  /** Runs first. If it fails, nothing is opened. */
  beforeShowTrigger?: () => Promise<void>
  loadingDuration?: number
}

/** What both rows of a site's connection take beside their data. */
export type DappTriggerRowProps = Omit<StackProps, 'children' | 'onPress'> & {
  isLoading: boolean
  triggerDisabled: boolean
  handlePress: () => unknown
}
