/*
 * Shows who gets the received token, opens the form that names somebody else, and clears that
 * choice again. The row is there when the setting asks for it, when a recipient is already chosen,
 * or when the user's account is known to have no address on the token's network. Account, token
 * and recipient are read through shared hooks, so the row follows a choice that the form makes on
 * its own screen.
 */
import { useIntl } from 'react-intl'
import { useSettingsAtom } from '@background/states/atoms'
import { Icon, IconButton, listItemPressStyle, SizableText, Stack, XStack, YStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSwapAccountsAtom, useSwapSelectToTokenAtom } from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes } from '@shared/routes'
import {
  EModalSwapRoutes,
  type ModalSwapParamList,
  type SwapStoreParams,
} from '@shared/routes/modals/EModalSwapRoutes'
import { useSwapAddressInfo } from '../hooks/useSwapAddressInfo'
import { useSwapRecipientAddressInfo } from '../hooks/useSwapRecipientAddressInfo'
import { PreSwapInfoItem } from '@kit/components/InfoItem/PreSwapInfoItem'
import { useChooseRecipient } from './useChooseRecipient'

/** Who receives, where that may be somebody else. */
export function RecipientRow({ storeName }: SwapStoreParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const [{ swapEnableRecipientAddress }] = useSettingsAtom()
  const [toToken] = useSwapSelectToTokenAtom()
  const [accounts] = useSwapAccountsAtom()
  const { address } = useSwapAddressInfo(ESwapDirectionType.TO)
  const recipient = useSwapRecipientAddressInfo(true)
  const choose = useChooseRecipient()
  const own = accounts[ESwapDirectionType.TO]
  // Without one, nothing can be received: somebody has to be named. The account follows a new token a moment later.
  const isKnown = own?.accountInfo?.ready === true && own.networkId === toToken?.networkId
  // A token on evm--56 with an account still on evm--1 isn't known yet, so this stays false and
  // the row doesn't flash up during the change.
  const hasNoAddress = isKnown && !own.address
  // A chosen recipient keeps the row even with the setting off; otherwise the swap would pay
  // somebody whom the user neither sees nor can remove. The hooks all stand above this return, as
  // React needs them in the same order on each render.
  if (!toToken || !(swapEnableRecipientAddress || recipient || hasNoAddress)) return null

  const screen = EModalSwapRoutes.SwapToAnotherAddress
  // Without a recipient the form starts empty and not with the user's own address. `storeName`
  // goes along, so that the form can work on the same swap.
  const params = { storeName, address: recipient && address }
  // Within the swap modal the form is one more screen on the same stack; from anywhere else the
  // modal has to be opened with it.
  const open = () =>
    storeName === 'swapModal'
      ? navigation.push(screen, params)
      : navigation.pushModal(EModalRoutes.SwapModal, { screen, params })
  // An address outside the user's wallets may come without account info, which leaves both names
  // undefined.
  const { walletName, accountName } = recipient?.accountInfo ?? {}
  // Missing parts are dropped before joining, so no slash stands alone: 'Main' and 'Savings' give
  // 'Main / Savings', 'Main' alone gives 'Main'. When nothing is left, the address moves up into
  // the first line and may take two.
  const name = [walletName, accountName].filter(Boolean).join(' / ')
  // Shown only while no recipient is chosen: either somebody has to be added, or the user's own
  // account receives. The title of the clear button makes the same distinction, as clearing leads
  // back to the own account only where that has an address.
  const nobodyElse = hasNoAddress
    ? ETranslations.swap_page_button_add_recipient
    : ETranslations.swap_page_recipient_own
  return (
    <Stack px="$4" py="$1.5" borderRadius="$3" bg="$bgSubdued">
      <PreSwapInfoItem
        title={formatMessage({ id: ETranslations.global_recipient })}
        value={
          <XStack alignItems="center" flexShrink={1} minWidth={0}>
            <XStack
              role="button"
              aria-haspopup="dialog"
              alignItems="center"
              gap="$1"
              flexShrink={1}
              minWidth={0}
              borderRadius="$2"
              hitSlop={{ top: 12, bottom: 12 }}
              {...listItemPressStyle}
              onPress={open}
            >
              <YStack alignItems="flex-end" flexShrink={1} minWidth={0}>
                <SizableText
                  size="$bodyMdMedium"
                  textAlign="right"
                  // An address is only known by both of its ends.
                  numberOfLines={name ? 1 : 2}
                  maxWidth="100%"
                >
                  {recipient ? name || recipient.showAddress : formatMessage({ id: nobodyElse })}
                </SizableText>
                {name !== '' && (
                  <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1}>
                    {recipient?.showAddress}
                  </SizableText>
                )}
              </YStack>
              <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" />
            </XStack>
            {recipient && (
              <IconButton
                icon="CrossedSmallOutline"
                title={formatMessage({
                  id: hasNoAddress ? ETranslations.global_clear : ETranslations.swap_page_recipient_own,
                })}
                variant="tertiary"
                size="small"
                onPress={() => choose()}
              />
            )}
          </XStack>
        }
      />
    </Stack>
  )
}
