/*
 * Puts a list of networks into a page with a title, either in sections with a search field or
 * flat, and passes the remaining props on to that list.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { ChainSelectorListView } from './ChainSelectorListView'
import { ChainSelectorSectionList } from './ChainSelectorSectionList'
import type { PureChainSelectorProps } from './PureChainSelectorProps'

/** A page of networks to choose from. */
export function PureChainSelector({ title, grouped = true, networks, ...list }: PureChainSelectorProps) {
  const { formatMessage } = useIntl()
  const List = grouped ? ChainSelectorSectionList : ChainSelectorListView
  // Without networks the body stays blank. An empty array is truthy and does draw the list.
  return (
    <Page>
      <Page.Header title={title ?? formatMessage({ id: ETranslations.global_networks })} />
      <Page.Body>{networks && <List {...list} networks={networks} />}</Page.Body>
    </Page>
  )
}
