import type { ReactNode } from 'react'
import { YStack } from '@components/index'
import { REFER_FRIENDS_PAGE_MAX_WIDTH } from './REFER_FRIENDS_PAGE_MAX_WIDTH'

/** Keeps lines readable in the widest windows. */
export const ReferFriendsPageContainer = ({ children }: { children: ReactNode }) => (
  <YStack flexGrow={1} width="100%" maxWidth={REFER_FRIENDS_PAGE_MAX_WIDTH} alignSelf="center">
    {children}
  </YStack>
)
