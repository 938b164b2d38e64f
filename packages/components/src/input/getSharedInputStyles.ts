import type { BoxSettings, ColorValue } from '../style/settings'
import { getTokenValue } from '../style/getTokenValue'
import type { SizeToken } from '../style/sizeTokens'

export type InputSize = 'small' | 'medium' | 'large'

type InputState = { size?: InputSize; disabled?: boolean; editable?: boolean; error?: boolean }

const paddings: Record<InputSize, { px: SizeToken; py: SizeToken }> = {
  large: { px: '$3.5', py: '$2.5' },
  medium: { px: '$3', py: '$1.5' },
  small: { px: '$2', py: '$1' },
}

function borderColorOf({ disabled, editable, error }: InputState): ColorValue {
  if (disabled) return '$borderDisabled'
  if (editable === false) return '$border'
  return error ? '$borderCritical' : '$borderStrong'
}

const focusStyle = (error = false) =>
  ({
    outlineWidth: 2,
    outlineStyle: 'solid',
    outlineColor: error ? '$focusRingCritical' : '$focusRing',
  }) satisfies BoxSettings

/** The look that everything has in common that is typed into. */
export function getSharedInputStyles(state: InputState) {
  const { size = 'medium', disabled = false, editable = true, error } = state
  return {
    ...paddings[size],
    borderRadius: getTokenValue(size === 'large' ? '$3' : '$2'),
    borderWidth: '$px',
    borderColor: borderColorOf(state),
    backgroundColor: disabled || !editable ? '$bgDisabled' : '$transparent',
    color: disabled ? '$textDisabled' : '$text',
    placeholderTextColor: '$textPlaceholder',
    cursor: disabled ? 'not-allowed' : 'text',
    focusVisibleStyle: disabled ? {} : focusStyle(error),
  } as const
}
