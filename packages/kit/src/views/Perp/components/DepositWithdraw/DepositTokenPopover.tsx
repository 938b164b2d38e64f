/*
 * Lists the tokens in a popover and reports the one that is pressed. The caller owns both the open
 * state and the choice, so nothing is remembered here. Rows are keyed by network and contract
 * together, because the same contract address can occur on two networks.
 */
import type { RefObject } from 'react'
import { useIntl } from 'react-intl'
import { Popover, Stack } from '@components/index'
import { TokenListItem } from '@kit/components/TokenListItem/TokenListItem'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapToken } from '@shared/types/swapToken'

/** What can be deposited, with what the account has of it. */
export function DepositTokenPopover({
  isOpen,
  onOpenChange,
  anchor,
  tokens,
  onTokenPress,
}: {
  isOpen: boolean
  onOpenChange: (isOpen: boolean) => void
  /**
   * The element the panel is placed against; the deposit form passes the wrapper of its amount
   * field.
   */
  anchor: RefObject<unknown>
  tokens: readonly SwapToken[]
  onTokenPress: (token: SwapToken) => void
}) {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  return (
    <Popover
      title={formatMessage({ id: ETranslations.swap_page_button_select_token })}
      open={isOpen}
      onOpenChange={onOpenChange}
      anchor={anchor}
      placement="bottom-end"
      floatingPanelProps={{ width: 352 }}
      renderContent={
        <Stack pb="$2">
          {tokens.map((token) => (
            <TokenListItem
              key={`${token.networkId} ${token.contractAddress}`}
              token={{ ...token, address: token.contractAddress }}
              tokenImageSrc={token.logoURI}
              networkImageSrc={token.networkLogoURI}
              isNetworkNamed
              tokenName={token.name}
              tokenSymbol={token.symbol}
              balance={token.balanceParsed}
              valueProps={token.fiatValue ? { value: token.fiatValue, currency } : undefined}
              onPress={() => {
                // A press on a row doesn't close the panel by itself, so the open state is reset
                // here, before the caller handles the choice.
                onOpenChange(false)
                onTokenPress(token)
              }}
            />
          ))}
        </Stack>
      }
    />
  )
}
