import type { Ref } from 'react'
import { createPortal } from 'react-dom'
import { useIntl } from 'react-intl'
import { useWindowDimensions, type TextInput, type View } from 'react-native'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { TextArea, useMedia, XStack, YStack, type InputProps } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EInputAddressChangeType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { AccountSelectorAddressBookPlugin, type ExtraRecipientData } from './AccountSelectorAddressBookPlugin'
import { AddressInputBadgeGroup } from './AddressInputBadgeGroup'
import type { AddressInputValue } from './AddressInputValue'
import { AddressInputWarnings } from './AddressInputWarnings'
import { ClipboardPlugin } from './ClipboardPlugin'
import { SaveRecipientHint } from './SaveRecipientHint'
import { ScanPlugin, type ScanPluginProps } from './ScanPlugin'
import { useAddressCheck } from './useAddressCheck'

export type AddressInputProps = Pick<InputProps, 'onBlur' | 'aria-labelledby'> &
  Pick<ScanPluginProps, 'onScanResult'> & {
    ref?: Ref<TextInput>
    'aria-describedby'?: string
    value?: AddressInputValue
    onChange?: (value: AddressInputValue) => void
    error?: boolean
    disabled?: boolean
    networkId: string
    /** The sender. */
    accountId?: string
    /** The entry of the address book that is being changed. */
    entryId?: string
    /** Lets the user pick a saved recipient or an own account, the latter in this slot. */
    accountSelector?: { num: number }
    /** Accepts own accounts and allowed recipients only. */
    enableAllowListValidation?: boolean
    /** What is saved beside the address. */
    onExtraDataChange?: (data: ExtraRecipientData) => void
    onInputTypeChange?: (type: EInputAddressChangeType) => void
    /** Takes the hint that most payments bring, where buttons lie beneath the field: coming late, it would move them. */
    hintPlace?: View | null
  }

const empty: AddressInputValue = { raw: '', pending: false }

/** Takes an address or a name, and shows what is known of it. */
export function AddressInput({
  value: { raw } = empty,
  onChange,
  disabled = false,
  networkId,
  accountId,
  entryId,
  accountSelector,
  onInputTypeChange,
  onScanResult,
  onExtraDataChange,
  enableAllowListValidation = false,
  hintPlace,
  ...field
}: AddressInputProps) {
  const { formatMessage } = useIntl()
  // So that a whole address is in sight.
  const isNarrow = useWindowDimensions().width < 360
  const { xs } = useMedia()
  const numberOfLines = 2 + Number(isNarrow) + Number(xs)
  const { result: takesNames } = usePromiseResult(
    () => backgroundApiProxy.serviceAccountProfile.canSolveNames({ networkId }),
    [networkId],
  )
  const isLightning = networkHelpers.isLightningNetworkByNetworkId(networkId)
  const refusalId = isLightning
    ? ETranslations.send_no_allowed_recipients
    : ETranslations.send_recipient_not_allowed
  const { result, isLoading, refresh, setResolveAddress } = useAddressCheck({
    raw,
    networkId,
    accountId,
    entryId,
    refusalId: enableAllowListValidation ? refusalId : undefined,
    checkNames: accountSelector !== undefined,
    onChange,
  })
  const change = (input: string) => {
    // A new line would spoil the address.
    const text = input.replaceAll(/[\r\n]/g, '')
    if (text === raw) return
    onChange?.({ raw: text, pending: text.trim() !== '' })
  }
  const usualPlaceholder = takesNames
    ? ETranslations.send_recipient_placeholder
    : ETranslations.global_address
  const placeholder = isLightning ? ETranslations.lightning_recipient_placeholder : usualPlaceholder
  const plugin = { onChange: change, onInputTypeChange, disabled }
  const hint = <SaveRecipientHint queryResult={result} networkId={networkId} />
  const hasButtonsBeneath = hintPlace !== undefined

  return (
    <YStack gap="$1.5">
      <TextArea
        {...field}
        size="large"
        numberOfLines={numberOfLines}
        // Some chains have longer addresses than others.
        InputComponentStyle={{ fieldSizing: 'content' }}
        minHeight={`calc(${numberOfLines}lh + 18px)`}
        containerProps={{ $xs: { flexDirection: 'column' } }}
        addOnsContainerProps={{ $xs: { justifyContent: 'flex-end' } }}
        disabled={disabled}
        placeholder={formatMessage({ id: placeholder })}
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        spellCheck={false}
        // Hyphens in an address are no place to leave a line half empty.
        wordBreak={raw ? 'break-all' : undefined}
        value={raw}
        onChangeText={(text) => {
          change(text)
          onInputTypeChange?.(EInputAddressChangeType.Manual)
        }}
        addOns={[
          {
            testID: 'recipient-actions',
            renderContent: (
              <XStack alignItems="center">
                <ClipboardPlugin {...plugin} loading={isLoading} />
                <ScanPlugin {...plugin} networkId={networkId} onScanResult={onScanResult} />
                {accountSelector && (
                  <AccountSelectorAddressBookPlugin
                    {...plugin}
                    {...accountSelector}
                    onExtraDataChange={onExtraDataChange}
                  />
                )}
              </XStack>
            ),
          },
        ]}
      />
      {/* What comes late mostly takes one line, which stays free for it. */}
      <YStack display={hasButtonsBeneath && !field.error ? 'flex' : 'contents'} gap="$1.5" minHeight="$5">
        <AddressInputBadgeGroup result={result} setResolveAddress={setResolveAddress} onRefresh={refresh} />
        <AddressInputWarnings queryResult={result} networkId={networkId} />
      </YStack>
      {hasButtonsBeneath ? hintPlace instanceof Element && createPortal(hint, hintPlace) : hint}
    </YStack>
  )
}
