/*
 * Joins the asset list rows, the asset detail rows and the URL account page, in that order, into
 * one flat stack.
 */
import { ETabHomeRoutes, type ModalMainParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'
import { ModalAssetDetailsStack } from './ModalAssetDetailsStack'
import { ModalAssetListStack } from './ModalAssetListStack'

export const ModalMainStack: PageTable<ModalMainParamList> = [
  ...ModalAssetListStack,
  ...ModalAssetDetailsStack,
  { name: ETabHomeRoutes.TabHomeUrlAccountPage, component: pages.Home.UrlAccountPageContainer },
]
