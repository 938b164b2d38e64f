import type { RefObject } from 'react'
import { useIntl } from 'react-intl'
import { Popover, Stack } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapPresetToken } from '@shared/types/swapPresetToken'
import { SwitchToTradePrompt } from './SwitchToTradePrompt'
import { TokenList } from './TokenList'

/** What can be paid with, or had for a token that is sold. */
export function TokenSelectorPopover({
  isOpen,
  onOpenChange,
  anchor,
  tokens,
  onTokenPress,
}: {
  isOpen: boolean
  onOpenChange: (isOpen: boolean) => void
  anchor: RefObject<unknown>
  tokens: readonly SwapPresetToken[]
  onTokenPress: (token: SwapPresetToken) => void
}) {
  const { formatMessage } = useIntl()
  return (
    <Popover
      title={formatMessage({ id: ETranslations.dexmarket_select_token })}
      open={isOpen}
      onOpenChange={onOpenChange}
      anchor={anchor}
      placement="bottom-end"
      floatingPanelProps={{ width: 288 }}
      renderContent={
        <HomeAccountSelectorProviderMirror>
          <Stack pb="$2">
            <TokenList tokens={tokens} onTokenPress={onTokenPress} />
            <SwitchToTradePrompt onTradePress={() => onOpenChange(false)} />
          </Stack>
        </HomeAccountSelectorProviderMirror>
      }
    />
  )
}
