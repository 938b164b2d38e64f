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
import { readAmountText } from '@shared/numbers/readAmountText'
import { TpslInputWithDone } from './TpslInputWithDone'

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
  /** What is wrong. */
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

/** Some keyboards have a comma and no point. Where a pasted one could also part thousands, nothing is guessed. */
function readTypedNumber(text: string): string | undefined {
  if (/^[\d.]*$/.test(text)) return text
  const { readings } = readAmountText({ text }) ?? { readings: [] }
  return readings.length === 1 ? readings[0] : undefined
}

const buildAddOn = ({
  label,
  labelColor = '$text',
  name = label,
  icon,
  ...press
}: InputAction): InputAddOnProps => ({
  ...press,
  testID: name,
  'aria-label': name,
  renderContent: (
    <XStack alignItems="center" gap="$0.5">
      <SizableText size="$bodyMdMedium" color={press.disabled ? '$textDisabled' : labelColor}>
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
  const notesId = useId()
  const px = isMobile ? '$2.5' : '$3'
  const change = (text: string) => {
    const typed = readTypedNumber(text)
    if (typed !== undefined && (validator?.(typed) ?? true)) onChange(typed)
  }
  const field: InputProps = {
    keyboardType: 'decimal-pad',
    fontVariant: 'tabular-nums',
    px,
    // Beneath the label, all stands on one line.
    ...(!ifOnDialog && { pt: '$6', pb: '$1.5', addOnsItemProps: { pt: '$5' } }),
    ...props,
    'aria-label': label,
    value,
    onChangeText: change,
    error: Boolean(error),
    addOns: [
      ...actions.map(buildAddOn),
      ...(suffix ? [typeof suffix === 'string' ? { label: suffix } : { renderContent: suffix }] : []),
    ],
  }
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
      <SizableText
        size={ifOnDialog ? '$bodyMd' : '$bodySm'}
        color="$textSubdued"
        fontVariant="tabular-nums"
        whiteSpace="nowrap"
      >
        {hint}
      </SizableText>
    </XStack>
  )
  return (
    <YStack gap={ifOnDialog ? '$1.5' : undefined}>
      {ifOnDialog && head}
      <Stack>
        {accessoryViewId ? (
          <TpslInputWithDone {...field} aria-describedby={notesId} accessoryViewId={accessoryViewId} />
        ) : (
          <Input {...field} aria-describedby={notesId} />
        )}
        {!ifOnDialog && (
          <Stack position="absolute" top="$1.5" left={0} right={0} px={px} pointerEvents="none">
            {head}
          </Stack>
        )}
      </Stack>
      <YStack id={notesId} aria-live="polite">
        {error && (
          <SizableText size="$bodySm" color="$textCritical" mt="$1">
            {error}
          </SizableText>
        )}
        {description && (
          <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums" mt="$1">
            {description}
          </SizableText>
        )}
      </YStack>
    </YStack>
  )
}
