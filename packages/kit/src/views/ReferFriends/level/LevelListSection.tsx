/*
 * Shows the levels in a framed accordion in which at most one is open.
 */
import { Accordion } from '@components/index'
import type { ReferralLevel } from '@shared/types/referral'
import { getLevelValue } from './getLevelValue'
import { LevelAccordionItem } from './LevelAccordionItem'

/** The highest level first. The member's own is open. */
export function LevelListSection({ levels }: { levels: readonly ReferralLevel[] }) {
  const current = levels.find(({ isCurrent }) => isCurrent)
  // The levels are expected lowest first. toReversed makes a copy, so the readonly input stays as
  // it is, and place counts in the reversed order. With no current level, defaultValue is
  // undefined and nothing starts open.
  return (
    <Accordion
      type="single"
      collapsible
      defaultValue={current && getLevelValue(current)}
      borderWidth={1}
      borderColor="$borderSubdued"
      borderRadius="$3"
      overflow="hidden"
    >
      {levels.toReversed().map((level, place) => (
        <LevelAccordionItem
          key={level.level}
          level={level}
          isCurrent={level.isCurrent}
          isFirst={place === 0}
          isLast={place === levels.length - 1}
        />
      ))}
    </Accordion>
  )
}
