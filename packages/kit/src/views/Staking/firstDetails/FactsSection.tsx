/*
 * Lays out facts as a wrapping grid of cells, translating each label from its message id.
 */
import { useIntl } from 'react-intl'
import { XStack } from '@components/index'
import { GridItem } from './GridItem'
import type { Fact } from './listFacts'

/** The facts that are known; nothing where there are none. */
export function FactsSection({ facts }: { facts: readonly Fact[] }) {
  const { formatMessage } = useIntl()
  // Filtering comes before the length test, so a list of nothing but empty values leaves no bare
  // frame.
  const known = facts.filter(({ value }) => value)
  return (
    known.length > 0 && (
      <XStack flexWrap="wrap">
        {known.map(({ label, value, link }) => (
          <GridItem key={label} title={formatMessage({ id: label })} link={link}>
            {value}
          </GridItem>
        ))}
      </XStack>
    )
  )
}
