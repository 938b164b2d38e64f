import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Input, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { readAmountText } from '../AmountInput/readAmountText'

export type ApproveEditorProps = TokenApproveInfo & {
  tokenDecimals: number
  tokenSymbol: string
  /** What the account has, in token units. */
  balanceParsed?: string
  onSubmit: (choice: TokenApproveInfo) => unknown
}

/** Content of a dialog in which the user sets how much of a token somebody may move. */
export function ApproveEditor(props: ApproveEditorProps) {
  const { allowance, isUnlimited, tokenDecimals, tokenSymbol, balanceParsed, onSubmit } = props
  const { formatMessage } = useIntl()
  const [choice, setChoice] = useState<TokenApproveInfo>({ allowance, isUnlimited })
  const unlimited = formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })

  const type = (text: string) => {
    // The first digit takes the place of the word.
    const typed = choice.isUnlimited ? text.replace(unlimited, '') : text
    const previous = choice.isUnlimited ? '' : choice.allowance
    const amount = readAmountText({ text: typed, previous, decimals: tokenDecimals })
    if (amount !== previous || typed === '') setChoice({ allowance: amount, isUnlimited: false })
  }
  return (
    <YStack gap="$2">
      <Input
        size="large"
        autoFocus
        selectTextOnFocus
        keyboardType="decimal-pad"
        aria-label={tokenSymbol}
        value={choice.isUnlimited ? unlimited : choice.allowance}
        onChangeText={type}
        addOns={[
          { label: unlimited, onPress: () => setChoice({ allowance, isUnlimited: true }) },
          { label: tokenSymbol },
        ]}
      />
      {balanceParsed && (
        <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
          {`${formatMessage({ id: ETranslations.global_balance })}: ${numberFormat(balanceParsed, {
            formatter: 'balance',
            formatterOptions: { tokenSymbol },
          })}`}
        </SizableText>
      )}
      <Dialog.Footer
        confirmButtonProps={{ disabled: !choice.isUnlimited && !/\d/.test(choice.allowance) }}
        onConfirm={() => onSubmit(choice)}
      />
    </YStack>
  )
}
