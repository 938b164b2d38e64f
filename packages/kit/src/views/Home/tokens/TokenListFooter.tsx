/*
 * Draws what follows the main list: a row for small balances and one for risky tokens, each only
 * if it has some, and then the notes. Counts and the small balances' value come from the token
 * list atoms. A press on a row opens the modal list, which learns from its params whose tokens and
 * which of the two lists to show.
 */
import { useIntl } from 'react-intl'
import { Icon, Stack, type IconName } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ListItem } from '@kit/components/ListItem/ListItem'
import type { HomeAccount } from '@kit/hooks/homeAccount/useHomeAccount'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useRiskyTokenListAtom,
  useSmallBalanceTokenListAtom,
  useSmallBalanceTokensFiatValueAtom,
  useTokenListAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalAssetListRoutes, EModalRoutes, type ModalAssetListParamList } from '@shared/routes'
import { AddedTokensNote } from './AddedTokensNote'
import { MissingAddressesNote } from './MissingAddressesNote'
import { MovedCoinsNote } from './MovedCoinsNote'

/**
 * Taken from the modal route's own params, so a further list there won't compile until `looks` and
 * `counts` have an entry for it.
 */
type ListName = ModalAssetListParamList[EModalAssetListRoutes.TokenList]['list']

const looks: Record<ListName, { icon: IconName; titleId: ETranslations }> = {
  smallBalance: { icon: 'CoinsOutline', titleId: ETranslations.wallet_small_balances },
  risk: { icon: 'ErrorOutline', titleId: ETranslations.wallet_risk_tokens },
}

/** The tokens that don't stand in the list itself, and the way to those that nobody tells. */
export function TokenListFooter({ account }: { account: HomeAccount }) {
  const intl = useIntl()
  const navigation = useAppNavigation()
  const [{ tokens }] = useTokenListAtom()
  const [{ smallBalanceTokens }] = useSmallBalanceTokenListAtom()
  // The worth of the small balances together, shown in their row alone; the risky ones get just a
  // count.
  const [smallBalance] = useSmallBalanceTokensFiatValueAtom()
  const [{ riskyTokens }] = useRiskyTokenListAtom()
  // Numbers of tokens, not amounts: three small balances give the subtitle "3".
  const counts: Record<ListName, number> = {
    smallBalance: smallBalanceTokens.length,
    risk: riskyTokens.length,
  }

  // With a count of 0 this gives `false`, which React draws as nothing; the bare number 0 would be
  // printed. The list's name is the key, the index into `looks` and `counts`, and the param by
  // which the modal knows what was pressed.
  const renderRow = (list: ListName) =>
    counts[list] > 0 && (
      <ListItem
        key={list}
        role="button"
        title={intl.formatMessage({ id: looks[list].titleId })}
        subtitle={String(counts[list])}
        renderAvatar={
          <Stack
            width="$10"
            height="$10"
            alignItems="center"
            justifyContent="center"
            borderRadius="$full"
            bg="$bgStrong"
          >
            <Icon name={looks[list].icon} size="$5" color="$iconSubdued" />
          </Stack>
        }
        drillIn
        onPress={() =>
          navigation.pushModal(EModalRoutes.MainModal, {
            screen: EModalAssetListRoutes.TokenList,
            params: { ...account, list, isAllNetworks: networkHelpers.isAllNetwork(account) },
          })
        }
      >
        {list === 'smallBalance' && (
          <Currency size="$bodyMd" color="$textSubdued" hideValue>
            {smallBalance}
          </Currency>
        )}
      </ListItem>
    )
  return (
    <>
      {renderRow('smallBalance')}
      {renderRow('risk')}
      <MovedCoinsNote tokens={tokens} />
      <AddedTokensNote account={account} />
      <MissingAddressesNote account={account} />
    </>
  )
}
