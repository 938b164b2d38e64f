/*
 * Renders one account of the preview in one of two forms, decided by `isAdded`. A free account is
 * a checkbox whose tick is held by the caller, while an added one is a plain row with a badge that
 * can't be pressed.
 */
import { useIntl } from 'react-intl'
import { Badge, Checkbox, Icon, listItemPressStyle, SizableText, XStack, YStack } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import type { PreviewedAccount } from './usePreviewedAccounts'

type PreviewedAccountRowProps = {
  account: PreviewedAccount
  /**
   * Has no effect on an account that is added already.
   */
  isChosen: boolean
  onChange: (isChosen: boolean) => void
}

/** An account that can be chosen, or one that is there already. */
export function PreviewedAccountRow({
  account: { name, address, path, isAdded },
  isChosen,
  onChange,
}: PreviewedAccountRowProps) {
  const { formatMessage } = useIntl()
  // Empty parts are dropped, so no separator is left over when address or path is missing.
  const details = [accountHelpers.shortenAddress({ address }), path].filter(Boolean).join(' · ')
  if (!isAdded) {
    return (
      <Checkbox
        alignSelf="stretch"
        mx="$2"
        px="$3"
        borderRadius="$3"
        {...listItemPressStyle}
        value={isChosen}
        onChange={onChange}
        label={name}
        description={details}
      />
    )
  }
  // `onChange` isn't wired up here, so an added account can't get into the selection through its
  // row.
  return (
    <XStack mx="$2" px="$3" py="$2" gap="$2.5">
      <Icon name="CheckRadioSolid" size="$5" color="$iconSuccess" mt="$0.5" />
      <YStack flex={1} gap="$0.5">
        <XStack alignItems="center" gap="$2">
          <SizableText size="$bodyLg" flex={1}>
            {name}
          </SizableText>
          <Badge>{formatMessage({ id: ETranslations.wallet_account_added })}</Badge>
        </XStack>
        <SizableText size="$bodyMd" color="$textSubdued">
          {details}
        </SizableText>
      </YStack>
    </XStack>
  )
}
