/*
 * Splits the quotes into those that `rankOffers` returns and the rest, and lets the user choose
 * among the first. Quotes, the current one and the manual choice live in the swap atoms, so the
 * page keeps no state of its own: a press writes the choice and goes back. When neither group has
 * an entry, `NoOffers` tells apart loading, a failure and a plain lack of offers.
 */
import { useIntl } from 'react-intl'
import { Empty, Page, Spinner, Stack, useNetInfo, YStack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { Section } from '@kit/components/Section/Section'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  rankOffers,
  useSwapManualSelectQuoteProviderAtom,
  useSwapQuoteCurrentSelectAtom,
  useSwapQuoteErrorAtom,
  useSwapQuoteListAtom,
} from '@kit/states/jotai/contexts/swap'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { SwapQuoteResult } from '@shared/types/swapQuoteResult'
import { useSwapQuoteLoading } from '../hooks/quoteStates'
import { useRefreshOffers } from '../hooks/useRefreshOffers'
import { InformationItem } from './InformationItem'
import { SwapProviderListItem } from './SwapProviderListItem'
import { SwapRoutePaths } from './SwapRoutePaths'

/** In the place of a list without any provider. */
function NoOffers() {
  const { formatMessage } = useIntl()
  const [error] = useSwapQuoteErrorAtom()
  const isLoading = useSwapQuoteLoading()
  const { isInternetReachable } = useNetInfo()
  const refresh = useRefreshOffers()
  // Comes before the failure, so that an error still held in the atom doesn't cover the spinner
  // while new quotes are on their way.
  if (isLoading) {
    return (
      <Stack flex={1} alignItems="center" justifyContent="center" py="$10">
        <Spinner size="large" />
      </Stack>
    )
  }
  // Only a plain `false` counts as being offline. While the reachability is unknown, the lack of
  // quotes is not blamed on the network.
  if (error !== undefined || isInternetReachable === false) {
    const title = formatMessage({ id: ETranslations.swap_page_quotes_failed })
    return <EmptyLoadFailure flex={1} title={title} onRetry={refresh} />
  }
  return (
    <Empty
      flex={1}
      icon="SwitchHorOutline"
      title={formatMessage({ id: ETranslations.swap_page_button_no_offers })}
    />
  )
}

/**
 * Gets the offers that can be chosen and not the others, so a note speaks only of what the user
 * can take.
 */
function Notes({ offers }: { offers: SwapQuoteResult[] }) {
  const { formatMessage } = useIntl()
  // The same test that puts the lock on a row, so this note is there exactly when a lock is to be
  // explained.
  const needsApproval = offers.some(({ allowanceResult }) => allowanceResult !== undefined)
  // An order pays the network out of what it brings.
  const isOrder = offers.some(({ protocol }) => protocol === EProtocolOfExchange.LIMIT)
  // A single order among the offers is enough to drop the note on fees.
  return (
    <YStack gap="$3" px="$5" pt="$5">
      {needsApproval && (
        <InformationItem
          icon="LockOutline"
          content={formatMessage({ id: ETranslations.provider_approval_require })}
        />
      )}
      {!isOrder && (
        <InformationItem
          icon="InfoCircleOutline"
          content={formatMessage({ id: ETranslations.swap_provider_fee_note })}
        />
      )}
    </YStack>
  )
}

/** All who were asked: what each offers, or why it can't. */
export function SwapProviderSelectPage() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [quotes] = useSwapQuoteListAtom()
  const [current] = useSwapQuoteCurrentSelectAtom()
  const [, setChosen] = useSwapManualSelectQuoteProviderAtom()
  // The order matters, as the first entry is taken for the best. The quote objects themselves have
  // to come back too: the next line compares by identity, and copies would turn up in both groups.
  const offers = rankOffers(quotes)
  // Quotes that name no provider are dropped. Of a, b and a nameless one, with only a ranked, this
  // leaves [b].
  const others = quotes.filter((quote) => quote.info.provider && !offers.includes(quote))
  // Undefined when there are no offers, hence the `?.` further down.
  const [best] = offers

  // With a ranked before b, a press on b stores b, and a press on a stores undefined, which leaves
  // the choice to the ranking.
  const choose = ({ info }: SwapQuoteResult) => {
    // Only a real change is logged. A press on the current provider still goes on to store the
    // choice: it may have been picked by rank until now and is held from here on if another is
    // best.
    if (info.provider !== current?.info.provider) {
      const [changeFrom, changeTo] = [current?.info.provider, info.provider]
      defaultLogger.swap.providerChange.providerChange({ changeFrom, changeTo })
    }
    // Who takes the best offer keeps getting the best one.
    setChosen(info.provider === best?.info.provider ? undefined : info.provider)
    navigation.pop()
  }
  return (
    <Page scrollEnabled>
      <Page.Header title={formatMessage({ id: ETranslations.provider_title })} />
      <Page.Body pb="$5">
        {offers.length === 0 && others.length === 0 && <NoOffers />}
        {offers.length > 0 && (
          <Section title={formatMessage({ id: ETranslations.global_available })} titleProps={{ px: '$5' }}>
            {offers.map((quote) => {
              // Compared by provider, so the mark holds even when `current` is another object for
              // the same one. `isBest` can compare the objects, since `best` comes from this very
              // array, and it stays off for a single offer, which has nothing to be better than.
              const isChosen = quote.info.provider === current?.info.provider
              return (
                <Stack key={quote.info.provider}>
                  <SwapProviderListItem
                    quote={quote}
                    isBest={quote === best && offers.length > 1}
                    isChosen={isChosen}
                    onPress={() => choose(quote)}
                  />
                  {isChosen && (
                    <Stack
                      role="group"
                      aria-label={formatMessage({ id: ETranslations.swap_provider_route })}
                      px="$5"
                      py="$3"
                    >
                      <SwapRoutePaths
                        routeContent={quote.routesData}
                        tokens={[quote.fromTokenInfo, quote.toTokenInfo]}
                      />
                    </Stack>
                  )}
                </Stack>
              )
            })}
          </Section>
        )}
        {others.length > 0 && (
          <Section
            title={formatMessage({ id: ETranslations.swap_provider_unavailable })}
            titleProps={{ px: '$5' }}
          >
            {others.map((quote) => (
              <SwapProviderListItem key={quote.info.provider} quote={quote} />
            ))}
          </Section>
        )}
        {offers.length > 0 && <Notes offers={offers} />}
      </Page.Body>
    </Page>
  )
}
