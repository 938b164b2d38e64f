/*
 * Builds the menu behind a token row's dots: copying the contract, and opening the token's page
 * where its network has an explorer. Both act on the fields of the one token passed in, and the
 * cleaned symbol titles the menu and its button. A single flag, isNative, disables the trigger,
 * the menu and its items alike.
 */
import { useIntl } from 'react-intl'
import { ActionList, IconButton, useClipboard, type ActionListItemProps } from '@components/index'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { openTokenDetailsUrl } from '@kit/utils/openExplorer'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { SwapToken } from '@shared/types/swapToken'

/** The ways to a token's contract. A native coin has none. */
export function TokenRowActions({ token }: { token: SwapToken }) {
  const { formatMessage } = useIntl()
  const { copyText } = useClipboard()
  const { networkId, contractAddress, isNative } = token
  const hasExplorer = useHasExplorer({ networkId })
  const symbol = cleanTokenSymbol(token.symbol)
  // Built on each render but put in the menu only when hasExplorer holds; otherwise an empty array
  // is spread there, which leaves no gap.
  const contractItem: ActionListItemProps = {
    icon: 'OpenOutline',
    label: formatMessage({ id: ETranslations.swap_token_selector_contract_info }),
    disabled: isNative,
    onPress: () => openTokenDetailsUrl({ networkId, tokenAddress: contractAddress, openInExternal: true }),
  }
  return (
    <ActionList
      title={symbol}
      disabled={isNative}
      renderTrigger={
        <IconButton
          icon="DotVerSolid"
          title={`${formatMessage({ id: ETranslations.global_more })}: ${symbol}`}
          variant="tertiary"
          disabled={isNative}
        />
      }
      items={[
        {
          icon: 'Copy3Outline',
          label: formatMessage({ id: ETranslations.global_copy_token_contract }),
          disabled: isNative,
          onPress: () => copyText(contractAddress),
        },
        ...(hasExplorer ? [contractItem] : []),
      ]}
    />
  )
}
