import { listPages, page, type PageTable } from '@kit/routes/pageTable'
import { ETestModalPages, type TestModalParamList } from '@shared/routes'

/** Developers try here what a modal's page can do. */
export const TestModalRouter = listPages({
  [ETestModalPages.TestSimpleModal]: page(() => import('./TestSimpleModal')),
} satisfies PageTable<TestModalParamList>)
