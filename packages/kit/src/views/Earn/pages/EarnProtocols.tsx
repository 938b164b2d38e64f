import { useMemo } from 'react'
import { useIntl } from 'react-intl'
import { Empty, SizableText, useMedia, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { PerCurrency } from '@kit/components/PerCurrency/PerCurrency'
import { TableList } from '@kit/components/TableList/TableList'
import type { TableListColumn } from '@kit/components/TableList/TableListColumn'
import { Token } from '@kit/components/Token/Token'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ETabEarnRoutes, TabEarnParamList } from '@shared/routes'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { StakeProtocolListItem } from '@shared/types/earn'
import { isErrorState, isLoadingState, PageFrame } from '../../Staking/components/PageFrame'
import { ProviderTypeBadge } from '../../Staking/components/ProviderTypeBadge'
import { ProtocolListSkeleton } from '../../Staking/protocols/ProtocolListSkeleton'
import { ProtocolPicture } from '../../Staking/protocols/ProtocolPicture'
import { useProtocolList } from '../../Staking/protocols/useProtocolList'
import { keyOfProtocol, useOpenProtocol } from '../../Staking/protocols/useOpenProtocol'
import { AprText } from '../components/AprText'
import { EarnPageContainer } from '../components/EarnPageContainer'
import { EarnNavigation } from '../earnUtils'

const Deposits = ({ provider }: StakeProtocolListItem) => (
  <Currency size="$bodyMd" color="$textSubdued" formatter="marketCap">
    {provider.totalFiatValue ?? '-'}
  </Currency>
)

const compare = {
  deposits: (one: StakeProtocolListItem, other: StakeProtocolListItem) =>
    toDecimalOr(0, one.provider.totalFiatValue)
      .minus(toDecimalOr(0, other.provider.totalFiatValue))
      .toNumber(),
  rate: (one: StakeProtocolListItem, other: StakeProtocolListItem) =>
    toDecimalOr(0, one.provider.aprWithoutFee).minus(toDecimalOr(0, other.provider.aprWithoutFee)).toNumber(),
}

function useColumns(): TableListColumn<StakeProtocolListItem>[] {
  const { formatMessage } = useIntl()
  const { gtMd, xs } = useMedia()
  return useMemo(() => {
    const provider: TableListColumn<StakeProtocolListItem> = {
      key: 'provider',
      label: formatMessage({ id: ETranslations.provider_title }),
      flex: 3,
      render: (item) => (
        <XStack alignItems="center" gap="$3" width="100%">
          <ProtocolPicture {...item} />
          <YStack flex={1} minWidth={0}>
            <XStack alignItems="center" columnGap="$2" flexWrap="wrap">
              <SizableText size="$bodyLgMedium">{item.provider.name}</SizableText>
              <ProviderTypeBadge type={item.provider.type} />
            </XStack>
            <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1}>
              {item.provider.vaultName ?? item.network.name}
            </SizableText>
            {xs && <AprText asset={item.provider} textAlign="left" />}
          </YStack>
        </XStack>
      ),
    }
    const deposits: TableListColumn<StakeProtocolListItem> = {
      key: 'deposits',
      label: formatMessage({ id: ETranslations.earn_all_deposits }),
      sortable: true,
      align: 'flex-end',
      flex: 2,
      render: (item) => <Deposits {...item} />,
    }
    const rate: TableListColumn<StakeProtocolListItem> = {
      key: 'rate',
      label: formatMessage({ id: ETranslations.earn_yearly_rate }),
      sortable: true,
      align: 'flex-end',
      // In a small window the rate stands beneath the provider, and only the heading is left here.
      flex: xs ? 'auto' : 2,
      render: ({ provider: offer }) => !xs && <AprText asset={offer} />,
    }
    return gtMd ? [provider, deposits, rate] : [provider, rate]
  }, [formatMessage, gtMd, xs])
}

function BasicEarnProtocols() {
  const { formatMessage } = useIntl()
  const { params } = useAppRoute<TabEarnParamList, ETabEarnRoutes.EarnProtocols>()
  const { symbol, filterNetworkId, logoURI } = params
  const navigation = useAppNavigation()
  const open = useOpenProtocol(symbol)
  const columns = useColumns()
  const protocols = useProtocolList({ symbol, filterNetworkId })
  const { result: items = [], run } = protocols
  const toHome = () => EarnNavigation.popToEarnHome(navigation)
  return (
    <EarnPageContainer
      title={symbol}
      picture={<Token size="sm" tokenImageUri={logoURI && decodeURIComponent(logoURI)} symbol={symbol} />}
      breadcrumbProps={{
        items: [
          { label: formatMessage({ id: ETranslations.global_earn }), onClick: toHome },
          { label: symbol },
        ],
      }}
    >
      <PageFrame
        LoadingSkeleton={ProtocolListSkeleton}
        loading={isLoadingState(protocols)}
        error={isErrorState(protocols)}
        onRefresh={run}
      >
        {items.length === 0 ? (
          <Empty icon="CoinsOutline" title={formatMessage({ id: ETranslations.earn_no_products })} />
        ) : (
          <TableList
            data={items}
            columns={columns}
            compare={compare}
            keyExtractor={keyOfProtocol}
            onPress={open}
            scrollEnabled={false}
          />
        )}
      </PageFrame>
    </EarnPageContainer>
  )
}

/** Who takes a token: the choice between several products. */
const EarnProtocols = () => (
  <HomeAccountSelectorProviderMirror>
    <PerCurrency>
      <BasicEarnProtocols />
    </PerCurrency>
  </HomeAccountSelectorProviderMirror>
)
export default EarnProtocols
