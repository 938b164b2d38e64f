export { AnimatePresence } from './animation/AnimatePresence'
export { Button, type ButtonProps } from './button/Button'
export type { ButtonVariant } from './button/buttonVariants'
export { IconButton, type IconButtonProps } from './button/IconButton'
export { useSharedPress, type SharedPressProps } from './button/useSharedPress'
export { isIconName, type IconName } from './icons/findDrawing'
export { Icon, type IconProps } from './icons/Icon'
export { dismissKeyboard, dismissKeyboardWithDelay } from './keyboard/dismissKeyboard'
export { DelayedFreeze } from './page/DelayedFreeze'
export { PageContext, usePageContext, type PageContextValue } from './page/PageContext'
export { EPageType, PageTypeContext, useIsModalPage, usePageType } from './page/PageTypeContext'
export {
  ETabletViewType,
  TabletModeViewContext,
  useIsNativeTablet,
  useIsTabletDetailView,
  useIsTabletMainView,
} from './page/TabletModeViewContext'
export { EPortalContainerConstantName } from './portal/EPortalContainerConstantName'
export { Portal } from './portal/Portal'
export { ButtonGroup, ButtonGroupItem } from './primitives/ButtonGroup'
export type { StackProps } from './primitives/createStack'
export { Divider, type DividerProps } from './primitives/Divider'
export { Group, XGroup, YGroup, type GroupProps } from './primitives/Group'
export { Label, type LabelProps } from './primitives/Label'
export type { PressEvent } from './primitives/pressEvents'
export { SizableText, type SizableTextProps } from './primitives/SizableText'
export { Skeleton, SkeletonContainer } from './primitives/Skeleton'
export { Spinner, type SpinnerProps } from './primitives/Spinner'
export { Stack, ThemeableStack, View, XStack, YStack } from './primitives/stacks'
export { ZStack } from './primitives/ZStack'
export { AppIntlProvider } from './provider/AppIntlProvider'
export { ConfigProvider } from './provider/ConfigProvider'
export { useSettingConfig, type HyperlinkTextProps } from './provider/SettingConfigContext'
export { StyleSystemProvider } from './provider/StyleSystemProvider'
export { useAppearanceTheme } from './provider/useAppearanceTheme'
export { useLoadCustomFonts } from './provider/useLoadCustomFonts'
export { themeColors, type ColorToken, type ThemeName } from './style/colorTokens'
export { getTokenValue } from './style/getTokenValue'
export type {
  BoxSettings,
  ColorValue,
  RadiusValue,
  SizeValue,
  SpaceValue,
  TextSettings,
} from './style/settings'
export type { RadiusToken, SizeToken, SpaceToken } from './style/sizeTokens'
export type { FontFamilyToken, TextSizeToken } from './style/textTokens'
export { Theme } from './style/Theme'
export { useMedia } from './style/useMedia'
export { withStaticProperties } from './utils/withStaticProperties'
export { Freeze } from 'react-freeze'
