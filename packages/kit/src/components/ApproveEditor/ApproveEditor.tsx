/*
 * Renders the amount field, the preset amounts and the confirm button of the approval dialog. A
 * single state value, choice, holds either a finite allowance or the unlimited flag, and what the
 * field shows is derived from it. Typed text passes through type first, while presets go straight
 * to the change function of useAmountText; both reach the state through the hook's onChange.
 * Confirming hands the state to onSubmit.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Dialog, Input, SizableText, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { TokenApproveInfo } from '@shared/types/unsignedTxUpdates'
import { AmountChoices } from '../AmountInput/AmountChoices'
import { findAmountProblem } from '../AmountInput/findAmountProblem'
import { useAmountText } from '../AmountInput/useAmountText'
import { NumberSizeableTextWrapper } from '../NumberSizeableTextWrapper/NumberSizeableTextWrapper'

export type ApproveEditorProps = TokenApproveInfo & {
  tokenDecimals: number
  tokenSymbol: string
  /** What the account has, in token units. */
  balanceParsed?: string
  /**
   * Gets the choice as it stands on confirming. When isUnlimited is true, allowance is the one
   * from the props, not an amount the user typed.
   */
  onSubmit: (choice: TokenApproveInfo) => unknown
}

/** Content of a dialog in which the user sets how much of a token somebody may move. */
export function ApproveEditor(props: ApproveEditorProps) {
  const { allowance, isUnlimited, tokenDecimals, tokenSymbol, balanceParsed, onSubmit } = props
  const { formatMessage } = useIntl()
  // The props give only the starting value; changing them later doesn't reach the state while the
  // content stays mounted.
  const [choice, setChoice] = useState<TokenApproveInfo>({ allowance, isUnlimited })
  const unlimited = formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })

  const { text, choices, change } = useAmountText({
    value: choice.isUnlimited ? '' : choice.allowance,
    // An amount that comes through the hook ends the unlimited choice, whether typed or picked
    // from the presets.
    onChange: (amount) => setChoice({ allowance: amount, isUnlimited: false }),
    decimals: tokenDecimals,
  })
  const type = (typed: string) => {
    // What takes the place of the word isn't unlimited, also where it can't be read.
    const isReplaced = choice.isUnlimited && !typed.includes(unlimited)
    // Has to run before change, which may report nothing for text it can't read. Pasting "500
    // USDX" over the word thus leaves an empty allowance instead of an unlimited one. Where change
    // does report an amount, its later update wins.
    if (typed === '' || isReplaced) setChoice({ allowance: '', isUnlimited: false })
    // The first digit takes the place of the word.
    change(choice.isUnlimited ? typed.replace(unlimited, '') : typed)
  }
  // Kept apart from a problem: an empty field blocks confirming but shows no error.
  const isEmpty = !choice.isUnlimited && choice.allowance === ''
  const problem =
    choice.isUnlimited || isEmpty ? undefined : findAmountProblem(choice.allowance, tokenDecimals)
  return (
    <YStack gap="$2">
      <Input
        size="large"
        autoFocus
        selectTextOnFocus
        keyboardType="decimal-pad"
        aria-label={formatMessage({ id: ETranslations.swap_review_approved_amount })}
        error={problem !== undefined}
        value={choice.isUnlimited ? unlimited : text}
        onChangeText={type}
        addOns={[
          { label: unlimited, onPress: () => setChoice({ allowance, isUnlimited: true }) },
          { label: tokenSymbol },
        ]}
      />
      <SizableText aria-live="polite" color="$textCritical">
        {problem && formatMessage({ id: problem })}
      </SizableText>
      <AmountChoices choices={choices} onChoose={change} />
      {balanceParsed && (
        <SizableText size="$bodyMd" color="$textSubdued">
          {`${formatMessage({ id: ETranslations.global_balance })}: `}
          <NumberSizeableTextWrapper
            hideValue
            size="$bodyMd"
            color="$textSubdued"
            formatter="balance"
            formatterOptions={{ tokenSymbol }}
          >
            {balanceParsed}
          </NumberSizeableTextWrapper>
        </SizableText>
      )}
      <Dialog.Footer
        isFooterFixed
        confirmButtonProps={{ disabled: isEmpty || problem !== undefined }}
        onConfirm={() => onSubmit(choice)}
      />
    </YStack>
  )
}
