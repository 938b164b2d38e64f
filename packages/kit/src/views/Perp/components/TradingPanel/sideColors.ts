/*
 * Colours the buttons and texts of the two order sides, long in green and short in red. The button
 * colours depend on the theme as well.
 */
import type { ColorValue, ThemeName } from '@components/index'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'
import type { PerpsSide } from '@shared/perps/positions'

/**
 * Six keys, such as long, longHover and longPress, which GetTradingButtonStyleProps puts together
 * from the side's name.
 */
type ButtonColors = Record<`${PerpsSide}${'' | 'Hover' | 'Press'}`, ColorValue>

/** Each is dark enough for a white text. */
export const PERP_TRADE_BUTTON_COLORS: Record<ThemeName, ButtonColors> = {
  light: {
    long: '#008236',
    longHover: '#016630',
    longPress: '#0D542B',
    short: '#b42d25',
    shortHover: '#9C2125',
    shortPress: '#72181B',
  },
  dark: {
    long: '$green7',
    longHover: '$green6',
    longPress: '$green6',
    short: '$red8',
    shortHover: '$red7',
    shortPress: '$red6',
  },
}

/**
 * Calls a hook, so it may run only while a component renders. Being disabled changes just the
 * text's colour.
 */
export function GetTradingButtonStyleProps(side: PerpsSide, disabled = false) {
  const colors = PERP_TRADE_BUTTON_COLORS[useThemeVariant()]
  const textColor: ColorValue = disabled ? '$textDisabled' : '#ffffff'
  return {
    bg: colors[side],
    hoverStyle: { bg: colors[`${side}Hover`] },
    pressStyle: { bg: colors[`${side}Press`] },
    textColor,
  }
}

export const getTradingSideTextColor = (side: PerpsSide) => (side === 'long' ? '$green11' : '$red11')
