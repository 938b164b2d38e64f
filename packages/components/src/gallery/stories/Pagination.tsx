/*
 * Shows pagination bars in seven variants, from the default to limits on the pages displayed.
 * `Bars` does the shared work: it holds the current page and renders one bar for each set of
 * options it receives. The small components below it differ only in those options and in the
 * starting page, and the gallery component lists them in order.
 */
import { useState } from 'react'
import { Pagination, type PaginationProps } from '../../controls/Pagination'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * Leaves out the two props that `Bars` supplies itself, so a variant cannot set its own page or
 * handler.
 */
type Bar = Omit<PaginationProps, 'current' | 'onChange'>

/** Bars that share their page. */
function Bars({ start = 1, bars }: { start?: number; bars: readonly Bar[] }) {
  // `start` is read only on the first render; after that the page belongs to the state. One state
  // feeds all the bars, so a press in one moves the others as well. The index can serve as key
  // because the variants pass lists of fixed order and length.
  const [page, setPage] = useState(start)
  return (
    <YStack gap="$3">
      {bars.map((bar, at) => (
        <Pagination key={at} {...bar} current={page} onChange={setPage} />
      ))}
    </YStack>
  )
}

const DefaultPagination = () => <Bars bars={[{ total: 10 }]} />
const NoControlsPagination = () => <Bars bars={[{ total: 10, showControls: false }]} />
/**
 * Starts at page 5 of 10, in the middle, so the disabled controls cannot be mistaken for those at
 * the first or last page.
 */
const DisabledControlsPagination = () => <Bars start={5} bars={[{ total: 10, disableControls: true }]} />
const LargePagination = () => <Bars bars={[{ total: 100 }]} />

/**
 * Three bars with one shared page make the sizes easy to compare. `as const` keeps the size names
 * as literals, which a mapped array of strings would lose.
 */
const ButtonSizesPagination = () => (
  <Bars
    start={5}
    bars={(['small', 'medium', 'large'] as const).map((pageButtonSize) => ({ total: 10, pageButtonSize }))}
  />
)

/**
 * Page 10 of 20 leaves room on both sides, so the effect of 0, 1 and 2 siblings can be seen before
 * and after the current page.
 */
const SiblingCountPagination = () => (
  <Bars start={10} bars={[0, 1, 2].map((siblingCount) => ({ total: 20, siblingCount }))} />
)

/**
 * Uses two separate `Bars`, each with its own page, because the totals differ: with a shared page,
 * choosing 10 in the first would put the second beyond its total of 5. One total lies above the
 * limit of 10, the other below it.
 */
const MaxPagesPagination = () => (
  <YStack gap="$3">
    <Bars bars={[{ total: 20, maxPages: 10 }]} />
    <Bars bars={[{ total: 5, maxPages: 10 }]} />
  </YStack>
)

export default function PaginationGallery() {
  return (
    <Layout
      componentName="Pagination"
      getFilePath={() => 'packages/components/src/gallery/stories/Pagination.tsx'}
      description="The pagination component is used when there is a large amount of content that needs to be paginated, helping users to easily browse and switch between different pages of content."
      suggestions={[
        'Always provide clear page navigation functionality',
        'For a large number of pages, use ellipses (...) to simplify the interface',
        'The current page should be clearly distinguished from other pages',
      ]}
      elements={[
        { title: 'Default', element: DefaultPagination },
        { title: 'Without Controls', element: NoControlsPagination },
        { title: 'Disabled Controls', element: DisabledControlsPagination },
        { title: 'Large Page Count', element: LargePagination },
        { title: 'Different Button Sizes', element: ButtonSizesPagination },
        { title: 'Different Sibling Count', element: SiblingCountPagination },
        { title: 'Max Pages Limit', element: MaxPagesPagination },
      ]}
    />
  )
}
