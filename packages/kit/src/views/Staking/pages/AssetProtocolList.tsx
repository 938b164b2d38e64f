/*
 * Shows the providers that accept a token, with a title and an introduction button in the header.
 * The route's parameters decide what is asked for, and the one result feeds both the header and
 * the list. The frame around the list shows a skeleton while loading, or an error from which the
 * same request can be run again.
 */
import { useIntl } from 'react-intl'
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalStakingRoutes, ModalStakingParamList } from '@shared/routes'
import { isErrorState, isLoadingState, PageFrame } from '../components/PageFrame'
import { AssetProtocolIntroButton } from '../protocols/AssetProtocolIntroButton'
import { AssetProtocolListContent } from '../protocols/AssetProtocolListContent'
import { ProtocolListSkeleton } from '../protocols/ProtocolListSkeleton'
import { useProtocolList } from '../protocols/useProtocolList'

/** Who takes a token, and on what terms. */
export default function AssetProtocolList() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<ModalStakingParamList, EModalStakingRoutes.AssetProtocolList>()
  // The network in the route only narrows the list if filter is set too. Without it, providers on
  // other networks are listed as well.
  const { symbol, networkId, filter = false } = params
  const protocols = useProtocolList({ symbol, filterNetworkId: filter ? networkId : undefined })
  // The header is drawn before the list has arrived, so it starts from an empty one.
  const { result: items = [], run } = protocols
  // Providers without a type are left out. Two of the same type put it in twice, as nothing here
  // removes duplicates.
  const providerTypes = items.flatMap(({ provider }) => provider.type || [])
  return (
    <Page>
      <Page.Header
        title={
          symbol
            ? formatMessage({ id: ETranslations.earn_symbol_staking_provider }, { symbol })
            : formatMessage({ id: ETranslations.provider_title })
        }
        headerRight={() => <AssetProtocolIntroButton providerTypes={providerTypes} />}
      />
      <Page.Body>
        <PageFrame
          LoadingSkeleton={ProtocolListSkeleton}
          loading={isLoadingState(protocols)}
          error={isErrorState(protocols)}
          onRefresh={run}
        >
          <AssetProtocolListContent items={items} symbol={symbol} />
        </PageFrame>
      </Page.Body>
    </Page>
  )
}
