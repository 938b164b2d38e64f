import type { ComponentType, ReactNode } from 'react'
import { LazyLoad, type LoadFailureProps } from '@shared/lazyLoad/LazyLoad'
import { PageLoadFailure } from './PageLoadFailure'

/** Pages take no properties: they read `useAppRoute` and `useAppNavigation`. */
export type PageLoader = () => Promise<{ default: ComponentType }>

type LazyLoadPageOptions = {
  delayMs?: number
  fallback?: ReactNode
  /** For pages with a header of their own, which would be missing with its way back. */
  Failure?: ComponentType<LoadFailureProps>
}

/** A page of a route table. Its code is loaded when it is opened. */
export const LazyLoadPage = (loader: PageLoader, options?: LazyLoadPageOptions) =>
  LazyLoad(loader, { Failure: PageLoadFailure, ...options })
