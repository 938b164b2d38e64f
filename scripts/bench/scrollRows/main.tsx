/*
 * Mounts three lists in turn, jumps each to 20 random places and counts how often no row is in the
 * middle of the window two frames later. Rows are recognised by their data-row attribute. The
 * lists share one host element, so each is unmounted before the next begins.
 */
import { createRoot } from 'react-dom/client'
import { ListView } from '@components/list/ListView'
import { Stack, XStack } from '@components/primitives/stacks'
import { NftCard } from '@kit/views/Home/nfts/NftCard'
import { ownDrawing } from '@platform/common/ownDrawing'
import { ENFTType } from '@shared/enums/nftType'
import { KitRow } from '../mountRows/KitRow'

const places = 20

/**
 * The item's number is the hue, which gives each picture a text of its own. Hues go round at 360,
 * so item 370 looks like item 10.
 */
const drawPicture = (at: number) =>
  ownDrawing(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="hsl(${at} 60% 50%)" d="M0 0h9v9H0z"/></svg>`,
  )

/**
 * Row 3 holds items 6 and 7, and the last of 250 rows holds 498 and 499, which makes 500 cards.
 */
const NftPair = ({ at }: { at: number }) => (
  <XStack px="$3">
    {[2 * at, 2 * at + 1].map((item) => (
      <Stack key={item} width="50%">
        <NftCard
          nft={{
            accountId: '',
            networkId: '',
            collectionAddress: '',
            collectionType: ENFTType.ERC721,
            itemId: String(item),
            metadata: { name: `Picture ${item}`, image: drawPicture(item) },
          }}
          showNetwork={false}
          onPress={() => undefined}
        />
      </Stack>
    ))}
  </XStack>
)

const lists = {
  manyRows: { rows: 5000, height: 60, Row: KitRow },
  tokens: { rows: 500, height: 60, Row: KitRow },
  nfts: { rows: 250, height: 230, Row: NftPair },
}

const nextFrame = () => new Promise((done) => requestAnimationFrame(done))
const rowInMiddle = () =>
  document.elementFromPoint(window.innerWidth / 2, window.innerHeight / 2)?.closest('[data-row]')

async function scroll({ rows, height, Row }: (typeof lists)[keyof typeof lists]) {
  const host = document.getElementById('root')
  if (!host) throw new Error('The page has no place for the list')
  const root = createRoot(host)
  root.render(
    <ListView
      testID="list"
      flex={1}
      data={Array.from({ length: rows }, (_, at) => at)}
      estimatedItemSize={height}
      renderItem={({ item }) => <Row at={item} />}
    />,
  )
  // Measuring starts once the first rows stand. A list that never draws one keeps this waiting.
  while (!rowInMiddle()) await nextFrame()
  const list = document.querySelector('[data-testid="list"]')
  if (!list) throw new Error('The list has no box that scrolls')

  let empty = 0
  const frameMs: number[] = []
  for (let place = 0; place < places; place++) {
    // The furthest a box scrolls is its content less its own height: 5,000 rows of 60 in a box of
    // 800 give 299,200.
    list.scrollTop = Math.random() * (list.scrollHeight - list.clientHeight)
    const from = performance.now()
    // The scroll event is sent with the next frame, so the list has that frame and one more to put
    // its rows in place.
    await nextFrame()
    await nextFrame()
    frameMs.push(performance.now() - from)
    if (!rowInMiddle()) empty += 1
  }
  // Counted before unmounting, this tells how many rows the list keeps in the page at the last
  // place.
  const drawnRows = document.querySelectorAll('[data-row]').length
  root.unmount()
  const sorted = frameMs.map(Math.round).toSorted((a, b) => a - b)
  // With 20 times sorted upwards, the usual one is at index 10, the upper of the two middle ones.
  return { places, empty, usualMs: sorted[places / 2], slowestMs: sorted.at(-1), drawnRows }
}

const results: Record<string, Awaited<ReturnType<typeof scroll>>> = {}
for (const [name, list] of Object.entries(lists)) results[name] = await scroll(list)
document.title = JSON.stringify(results)
