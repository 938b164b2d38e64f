import type { BoxSettings, ColorValue } from '../style/settings'

export type ButtonVariant = 'primary' | 'secondary' | 'tertiary' | 'destructive'

type ButtonLook = {
  box: Pick<BoxSettings, 'bg' | 'hoverStyle' | 'pressStyle'>
  text: ColorValue
  icon: ColorValue
}

export const buttonVariants: Record<ButtonVariant, ButtonLook> = {
  primary: {
    box: { bg: '$bgPrimary', hoverStyle: { bg: '$bgPrimaryActive' }, pressStyle: { bg: '$bgPrimaryActive' } },
    text: '$textOnColor',
    icon: '$textOnColor',
  },
  secondary: {
    box: { bg: '$bgStrong', hoverStyle: { bg: '$bgStrongActive' }, pressStyle: { bg: '$bgStrongActive' } },
    text: '$text',
    icon: '$icon',
  },
  tertiary: {
    box: { bg: '$transparent', hoverStyle: { bg: '$bgHover' }, pressStyle: { bg: '$bgActive' } },
    text: '$textSubdued',
    icon: '$iconSubdued',
  },
  destructive: {
    box: { bg: '$bgCriticalStrong', hoverStyle: { opacity: 0.9 }, pressStyle: { opacity: 0.8 } },
    text: '$textOnColor',
    icon: '$textOnColor',
  },
}

export const focusRing = {
  outlineWidth: 2,
  outlineStyle: 'solid',
  outlineColor: '$focusRing',
  outlineOffset: 2,
} as const
