import type { ReactNode } from 'react'
import { Portal } from '@components/index'

/** Holds the lock page. What that opens itself is drawn above it. */
export const AppStateContainer = ({ children }: { children: ReactNode }) => (
  <>
    {children}
    <Portal.Container name={Portal.Constant.APP_STATE_LOCK_CONTAINER_OVERLAY} />
  </>
)
