import type { ReactNode } from 'react'

export type TabProps = {
  /** Unique among the tabs, and shown as the label. */
  name: string
  children: ReactNode
}

/** One page of a tabs container. */
export const Tab = ({ children }: TabProps) => children
