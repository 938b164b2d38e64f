import type {
  NavigationProp,
  ParamListBase,
  StackActionHelpers,
  StackNavigationState,
} from '@react-navigation/native'
import type { ReactNode } from 'react'
import type { HeaderSearchBarProps } from '../header/HeaderSearchBar'
import type { ColorValue } from '../style/settings'

/**
 * How a page comes, and what it leaves in sight: a card slides in beside the page before, a cover rises over it, and
 * a panel stands before the dimmed window.
 */
export type PagePresentation = 'card' | 'cover' | 'panel'

export type HeaderProps = {
  /** Missing on the first page of a stack. */
  back?: { title: string }
  options: PageOptions
  route: { key: string; name: string }
  navigation: PageNavigation
}

/** What a page sets for itself, in its route table or at run time. */
export type PageOptions = {
  title?: string
  /** Shown in place of the title; only a text also names the page. */
  headerTitle?: ReactNode | (() => ReactNode)
  headerTitleAlign?: 'left' | 'center'
  headerShown?: boolean
  /** Takes the place of the back or close button. */
  headerLeft?: () => ReactNode
  headerRight?: () => ReactNode
  headerSearchBarOptions?: HeaderSearchBarProps
  header?: (props: HeaderProps) => ReactNode

  presentation?: PagePresentation
  /** What shows before the page has drawn anything. */
  background?: ColorValue

  /** The user can't leave the page. Works on pages whose route has `allowDisableClose`. */
  disableClose?: boolean
  /** A press beside a modal goes back one page, and doesn't close all of it. */
  shouldPopOnClickBackdrop?: boolean
}

export type PageNavigation = NavigationProp<
  ParamListBase,
  string,
  string | undefined,
  StackNavigationState<ParamListBase>,
  PageOptions
> &
  StackActionHelpers<ParamListBase>
