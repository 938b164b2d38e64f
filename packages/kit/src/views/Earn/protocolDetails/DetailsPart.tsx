/*
 * Lays out the description of a product from one details object, in a fixed order: rate, history,
 * the caller's own content, then terms, alerts, timeline, performance, protection, risks and
 * questions. Each section gets just its own piece of the details, and several render nothing when
 * theirs is missing. Only the chart loads data itself, which is why it needs the product's query.
 */
import { useState, type ComponentProps, type ReactNode } from 'react'
import { YStack } from '@components/index'
import type { EarnProductQuery } from '@shared/types/earn'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnAlert } from '../../Staking/components/EarnAlert'
import { EarnText } from '../../Staking/components/EarnText'
import { GridSection } from '../../Staking/details/GridSection'
import { RiskSection } from '../../Staking/details/RiskSection'
import { EarnQuestions } from '../components/EarnQuestions'
import { ChartSection } from './ChartSection'
import { CountDownCalendarAlert } from './CountDownCalendarAlert'
import { PeriodSection } from './PeriodSection'
import { ProtectionSection } from './ProtectionSection'
import { ProtocolHeader } from './ProtocolHeader'

type DetailsPartProps = Pick<ComponentProps<typeof ProtocolHeader>, 'tokenInfo' | 'onShare'> &
  EarnProductQuery & {
    /**
     * Passed in already loaded; this component has no loading or error state for it.
     */
    details: ProtocolDetailsV2Data
    /** Stands below the rate. */
    children?: ReactNode
  }

/** What a product is, before and after somebody has money in it. */
export function DetailsPart({ details, tokenInfo, onShare, children, ...query }: DetailsPartProps) {
  // Date.now is given as an initializer, so it runs on mount alone. The time then stays fixed
  // across renders, and a countdown alert that is showing doesn't vanish because of a later
  // render.
  const [openedAt] = useState(Date.now)
  // The heading stands inside the same condition as the questions, so an empty list leaves no
  // heading behind.
  const { faqs } = details
  return (
    <YStack gap="$6">
      <ProtocolHeader
        symbol={query.symbol}
        apyDetail={details.apyDetail}
        tokenInfo={tokenInfo}
        onShare={onShare}
      />
      <ChartSection {...query} />
      {children}
      <GridSection data={details.intro} />
      <GridSection data={details.rules} />
      <CountDownCalendarAlert countDownAlert={details.countDownAlert} now={openedAt} />
      <EarnAlert alerts={details.alertsV2} />
      <PeriodSection timeline={details.timeline} />
      <GridSection data={details.performance} isOwn />
      <ProtectionSection protection={details.protection} />
      <RiskSection risk={details.risk} />
      {faqs && faqs.items.length > 0 && (
        <YStack gap="$2">
          <EarnText text={faqs.title} role="heading" aria-level={2} size="$headingLg" />
          <EarnQuestions questions={faqs.items} />
        </YStack>
      )}
    </YStack>
  )
}
