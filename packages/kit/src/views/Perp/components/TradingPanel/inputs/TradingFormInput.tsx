import { useId, type ReactNode } from 'react'
import {
  Icon,
  Input,
  SizableText,
  Stack,
  XStack,
  YStack,
  type ColorValue,
  type IconName,
  type InputAddOnProps,
  type InputProps,
} from '@components/index'
import { AmountChoices } from '@kit/components/AmountInput/AmountChoices'
import { useAmountText } from '@kit/components/AmountInput/useAmountText'
import { TpslInputWithDone } from './TpslInputWithDone'
import { useToldNotes } from './useToldNotes'

type InputAction = {
  label: string
  labelColor?: ColorValue
  /** What a press does, where the label doesn't say it. */
  name?: string
  icon?: IconName
  onPress: () => void
  disabled?: boolean
}

type TradingFormInputProps = Omit<InputProps, 'value' | 'onChange' | 'onChangeText' | 'error' | 'addOns'> & {
  label: string
  value: string
  onChange: (text: string) => void
  /** Only what it accepts gets into the field. */
  validator?: (text: string) => boolean
  isPrice?: boolean
  /** What is wrong. In the order form it takes the hint's place: beneath the field, it would move the sides' buttons. */
  error?: string
  /** What the entry comes to. */
  hint?: string
  /** The same where it is long: below the field. */
  description?: string
  /** Texts beside the field that can be pressed. */
  actions?: readonly InputAction[]
  /** The unit, or where it is chosen. */
  suffix?: ReactNode
  /** For fields whose keyboard gets a bar that closes it. */
  accessoryViewId?: string
  /** There the label stands above the field, as in all dialogs. */
  ifOnDialog?: boolean
  isMobile?: boolean
}

/** Leaves as many decimals as the exchange takes. */
function cutDecimals(number: string, accepts: (text: string) => boolean): string | undefined {
  if (accepts(number)) return number
  const [whole, decimals] = number.split('.')
  let cut = `${whole}.`
  if (decimals === undefined || !accepts(cut)) return undefined
  for (const digit of decimals) {
    if (!accepts(cut + digit)) break
    cut += digit
  }
  return cut
}

const buildAddOn = (
  { label, labelColor = '$text', name, icon, ...press }: InputAction,
  unitId: string,
): InputAddOnProps => ({
  ...press,
  'aria-label': name ?? label,
  renderContent: (
    <XStack alignItems="center" gap="$0.5">
      <SizableText
        // What a press changes is the unit.
        id={name && unitId}
        size="$bodyMdMedium"
        color={press.disabled ? '$textDisabled' : labelColor}
      >
        {label}
      </SizableText>
      {icon && <Icon name={icon} size="$4" color="$iconSubdued" />}
    </XStack>
  ),
})

/** A number of an order, with its label. */
export function TradingFormInput({
  label,
  value,
  onChange,
  validator,
  isPrice,
  error,
  hint,
  description,
  actions = [],
  suffix,
  accessoryViewId,
  ifOnDialog = false,
  isMobile = false,
  ...props
}: TradingFormInputProps) {
  const id = useId()
  const [unitId, toldId, inHintId, notesId] = ['unit', 'told', 'error', 'notes'].map(
    (part) => `${id}-${part}`,
  )
  const told = useToldNotes({ entry: value || (props.placeholder ?? ''), note: hint ?? description, error })
  const live = told.isErrorKnown ? 'off' : 'polite'
  const px = isMobile ? '$2.5' : '$3'
  const { text, choices, change } = useAmountText({
    value,
    onChange,
    isPrice,
    cut: (number) => cutDecimals(number, validator ?? (() => true)),
    // An empty field won't do: without a number, there is no stop, and the whole position is closed.
    unreadable: '0',
  })
  const field: InputProps = {
    keyboardType: 'decimal-pad',
    fontVariant: 'tabular-nums',
    px,
    // Beneath the label, all stands on one line.
    ...(!ifOnDialog && { pt: '$6', pb: '$1.5', addOnsItemProps: { pt: '$5' } }),
    onFocus: told.onFocus,
    onBlur: told.onBlur,
    ...props,
    'aria-label': label,
    'aria-describedby': [unitId, !error && toldId, inHintId, notesId].filter(Boolean).join(' '),
    value: text,
    onChangeText: change,
    error: Boolean(error),
    addOns: [
      ...actions.map((action) => buildAddOn(action, unitId)),
      ...(suffix
        ? [typeof suffix === 'string' ? { label: suffix } : { id: unitId, renderContent: suffix }]
        : []),
    ],
  }
  const inHint = ifOnDialog ? undefined : error
  const head = (
    <XStack justifyContent="space-between" gap="$2">
      <SizableText
        size={ifOnDialog ? '$bodyMdMedium' : '$bodySm'}
        color={ifOnDialog ? '$text' : '$textSubdued'}
        numberOfLines={1}
        flexShrink={1}
      >
        {label}
      </SizableText>
      <Stack minWidth={0}>
        {!inHint && (
          <SizableText
            size={ifOnDialog ? '$bodyMd' : '$bodySm'}
            color="$textSubdued"
            fontVariant="tabular-nums"
            whiteSpace="nowrap"
          >
            {hint}
          </SizableText>
        )}
        <SizableText id={inHintId} aria-live={live} size="$bodySm" color="$textCritical" numberOfLines={1}>
          {inHint}
        </SizableText>
      </Stack>
    </XStack>
  )
  return (
    <YStack gap={ifOnDialog ? '$1.5' : undefined}>
      {ifOnDialog && head}
      <Stack>
        {accessoryViewId ? (
          <TpslInputWithDone {...field} accessoryViewId={accessoryViewId} />
        ) : (
          <Input {...field} />
        )}
        {!ifOnDialog && (
          <Stack position="absolute" top="$1.5" left={0} right={0} px={px} pointerEvents="none">
            {head}
          </Stack>
        )}
      </Stack>
      <AmountChoices choices={choices} onChoose={change} mt={ifOnDialog ? undefined : '$2'} />
      {/* As a name, for it stands there already as a text. */}
      <Stack id={toldId} aria-label={told.note} display="none" />
      <YStack id={notesId} aria-live={live}>
        {ifOnDialog && error && (
          <SizableText size="$bodySm" color="$textCritical" mt="$1">
            {error}
          </SizableText>
        )}
      </YStack>
      {description && (
        <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums" mt="$1">
          {description}
        </SizableText>
      )}
    </YStack>
  )
}
