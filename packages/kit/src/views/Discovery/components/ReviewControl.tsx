import type { ReactNode } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** Apple's stores let some things through only once the server says so. */
export function useReviewControl(): boolean {
  const [{ reviewControl }] = useSettingsPersistAtom()
  return platformEnv.isAppleStoreEnv || platformEnv.isMas ? Boolean(reviewControl) : true
}

export const ReviewControl = ({ children }: { children: ReactNode }) => useReviewControl() && children
