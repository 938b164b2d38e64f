/*
 * Picks the desktop layout above the medium breakpoint and the mobile one otherwise, and switches
 * when the window's width crosses it.
 */
import { useMedia } from '@components/index'
import { CurrentLevelCardDesktop } from './CurrentLevelCardDesktop'
import { CurrentLevelCardMobile } from './CurrentLevelCardMobile'
import type { CurrentLevel } from './useCurrentLevelCard'

/**
 * Both layouts take these props, so either can replace the other.
 */
export type CurrentLevelCardProps = { level: CurrentLevel }

/** The member's level and what it is worth. */
export function CurrentLevelCard(props: CurrentLevelCardProps) {
  const { gtMd } = useMedia()
  return gtMd ? <CurrentLevelCardDesktop {...props} /> : <CurrentLevelCardMobile {...props} />
}
