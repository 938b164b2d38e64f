/*
 * Shows the active coin in a trigger and opens the list of markets from it: in a popover where the
 * gtMd media query matches, otherwise on a modal page. The popover's content sends two things
 * upwards, that a market was chosen, which closes it, and whether figures are still awaited, which
 * the trigger outside shows as a spinner. Neither path hands back a coin: TokenList changes the
 * active asset, and the trigger reads it from the atom.
 */
import { useCallback, useState } from 'react'
import { useIntl } from 'react-intl'
import { usePerpsActiveAssetAtom } from '@background/states/atoms'
import { Popover, SearchBar, Stack, useMedia, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalPerpRoutes, EModalRoutes } from '@shared/routes'
import { PerpsProviderMirror } from '../../PerpsProviderMirror'
import { PerpOfflineNote } from '../PerpOfflineNote'
import { usePerpTokenSelector } from '../../hooks/usePerpTokenSelector'
import { SelectorTrigger } from './SelectorTrigger'
import { TokenList } from './TokenList'
import { TokenListHeader } from './TokenListHeader'

type TokenListContentProps = { onChosen: () => void; onLoadingChange: (isLoading: boolean) => void }

function TokenListContent({ onChosen, onLoadingChange }: TokenListContentProps) {
  const { formatMessage } = useIntl()
  // A text of spaces alone counts as no search, so an empty list then shows the state of the
  // markets and not an empty search result.
  const { assets, searchQuery, setSearchQuery } = usePerpTokenSelector()
  // The list inside fills what is left through flex, so this box has to give it a bounded height
  // to scroll in.
  return (
    <YStack height={480} maxHeight="70vh">
      <Stack px="$5" pb="$2">
        <SearchBar
          placeholder={formatMessage({ id: ETranslations.perp_token_selector_search })}
          value={searchQuery}
          onChangeText={setSearchQuery}
        />
      </Stack>
      <PerpOfflineNote px="$5" pb="$2" />
      <TokenListHeader />
      <TokenList
        assets={assets}
        isSearching={searchQuery.trim() !== ''}
        onChosen={onChosen}
        onLoadingChange={onLoadingChange}
      />
    </YStack>
  )
}

/** Of wide screens. */
export function BasePerpTokenSelector() {
  const { formatMessage } = useIntl()
  const [{ coin }] = usePerpsActiveAssetAtom()
  const [isOpen, setIsOpen] = useState(false)
  // TokenList sets this while it is mounted and puts it back to false when it goes, so a closed
  // popover leaves no spinner behind.
  const [isLoading, setIsLoading] = useState(false)
  // Keeps one identity, since the list builds its press handler and its renderItem from it. A new
  // function here would draw all the memoized rows again whenever the trigger's state changes.
  const close = useCallback(() => setIsOpen(false), [])
  return (
    <Popover
      title={formatMessage({ id: ETranslations.token_selector_title })}
      open={isOpen}
      onOpenChange={setIsOpen}
      placement="bottom-start"
      floatingPanelProps={{ width: 700 }}
      renderTrigger={<SelectorTrigger coin={coin} isLoading={isLoading} />}
      renderContent={
        <PerpsProviderMirror>
          <TokenListContent onChosen={close} onLoadingChange={setIsLoading} />
        </PerpsProviderMirror>
      }
    />
  )
}

export function BasePerpTokenSelectorMobile() {
  const navigation = useAppNavigation()
  const [{ coin }] = usePerpsActiveAssetAtom()
  const open = () =>
    navigation.pushModal(EModalRoutes.PerpModal, { screen: EModalPerpRoutes.MobileTokenSelector })
  return <SelectorTrigger coin={coin} onPress={open} />
}

/** Shows which market is traded, and lets the user choose another one. */
export const PerpTokenSelector = () =>
  useMedia().gtMd ? <BasePerpTokenSelector /> : <BasePerpTokenSelectorMobile />
