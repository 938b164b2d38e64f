import { createRoot } from 'react-dom/client'
import { ListView } from '@components/list/ListView'
import { KitRow } from '../mountRows/KitRow'

const rows = Array.from({ length: 5000 }, (_, at) => at)
const places = 20

const host = document.getElementById('root')
if (!host) throw new Error('The page has no place for the list')
createRoot(host).render(
  <ListView
    testID="list"
    flex={1}
    data={rows}
    estimatedItemSize={60}
    renderItem={({ item }) => <KitRow at={item} />}
  />,
)

const nextFrame = () => new Promise((done) => requestAnimationFrame(done))
const rowInMiddle = () =>
  document.elementFromPoint(window.innerWidth / 2, window.innerHeight / 2)?.closest('[data-row]')

while (!rowInMiddle()) await nextFrame()
const list = document.querySelector('[data-testid="list"]')
if (!list) throw new Error('The list has no box that scrolls')

const missing: number[] = []
const frameMs: number[] = []
for (let place = 0; place < places; place++) {
  const to = Math.random() * (list.scrollHeight - list.clientHeight)
  list.scrollTop = to
  const from = performance.now()
  await nextFrame()
  await nextFrame()
  frameMs.push(performance.now() - from)
  if (!rowInMiddle()) missing.push(to)
}

document.title = JSON.stringify({
  places,
  empty: missing.length,
  slowestMs: Math.round(Math.max(...frameMs)),
  drawnRows: document.querySelectorAll('[data-row]').length,
})
