import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createKeyboardGuard } from './createKeyboardGuard'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  document.body.replaceChildren()
})

/** The browser's page with two sites, and what becomes of them. */
function setUp(answer: () => Promise<string[]>) {
  const calls: string[] = []
  const guard = createKeyboardGuard({
    standStill: () => {
      calls.push('standStill')
      return answer()
    },
    goOn: async () => void calls.push('goOn'),
  })
  const page = document.createElement('div')
  document.body.append(page)
  const addSite = (name: string) => {
    const box = page.appendChild(document.createElement('div'))
    return guard.add({
      name,
      box,
      putIn: () => calls.push(`${name} in`),
      takeOut: () => calls.push(`${name} out`),
    })
  }
  const cover = async (isCovered: boolean, element: Element = page) => {
    element.toggleAttribute('inert', isCovered)
    await vi.advanceTimersByTimeAsync(0)
  }
  return { guard, page, addSite, cover, takeCalls: () => calls.splice(0) }
}

it('lets fields take something once all sites stand, without those that don’t', async () => {
  let answer = (_running: string[]) => {}
  const { guard, addSite, cover, takeCalls } = setUp(() => new Promise((resolve) => (answer = resolve)))
  await cover(true)
  await cover(false)
  const ends = [addSite('one'), addSite('two')]
  expect(takeCalls()).toEqual(['one in', 'two in'])

  await cover(true)
  expect(guard.isFree()).toBe(false)
  answer(['two'])
  // Without a field, a busy site stays.
  await vi.advanceTimersByTimeAsync(5000)
  expect([guard.isFree(), takeCalls()]).toEqual([false, ['standStill']])
  document.body.append(document.createElement('input'))
  await vi.advanceTimersByTimeAsync(100)
  answer(['two'])
  await vi.advanceTimersByTimeAsync(0)
  expect([guard.isFree(), takeCalls()]).toEqual([true, ['standStill', 'two out']])
  // Beneath a page nothing loads.
  ends.push(addSite('three'))
  expect(takeCalls()).toEqual([])
  await cover(false)
  expect(takeCalls()).toEqual(['goOn', 'two in', 'three in'])

  // An answer that comes too late is for nobody.
  await cover(true)
  await cover(false)
  answer(['one'])
  await vi.advanceTimersByTimeAsync(2000)
  expect([guard.isFree(), takeCalls()]).toEqual([true, ['standStill', 'goOn']])
  for (const end of ends) end()
  await cover(true)
  expect(takeCalls()).toEqual([])
})

it.each([
  ['is silent', () => new Promise<string[]>(() => {})],
  ['fails', () => Promise.reject(new Error('Gone'))],
])('takes all sites out for a field when who stops them %s', async (_case, answer) => {
  const { guard, addSite, cover, takeCalls } = setUp(answer)
  addSite('one')
  await cover(true)
  await vi.advanceTimersByTimeAsync(5000)
  expect([guard.isFree(), takeCalls()]).toEqual([false, ['one in', 'standStill']])
  document.body.append(document.createElement('input'))
  await vi.advanceTimersByTimeAsync(1400)
  expect([guard.isFree(), takeCalls()]).toEqual([true, ['standStill', 'one out']])
  await cover(false)
  expect(takeCalls()).toEqual(['goOn', 'one in'])
})

it('loads each site once it is shown', async () => {
  const { page, addSite, cover, takeCalls } = setUp(async () => ['one', 'two'])
  document.body.append(document.createElement('input'))
  addSite('one')
  addSite('two')
  const [hidden] = page.children
  await cover(true, hidden)
  await cover(true)
  expect(takeCalls()).toEqual(['one in', 'two in', 'standStill', 'one out', 'two out'])
  await cover(false)
  expect(takeCalls()).toEqual(['goOn', 'two in'])
  await cover(false, hidden)
  expect(takeCalls()).toEqual(['one in'])
})

it('keeps the keyboard for the site that is shown, and takes out one that goes on to take it', async () => {
  const { page, addSite, cover, takeCalls } = setUp(async () => [])
  addSite('shown')
  addSite('hidden')
  const hidden = page.children[1].appendChild(document.createElement('iframe'))
  // Unlike browsers, the test's page leaves it to nobody who is covered.
  let focused: Element = hidden
  const focus = vi.spyOn(document, 'activeElement', 'get').mockImplementation(() => focused)
  vi.spyOn(hidden, 'blur').mockImplementation(() => (focused = document.body))
  const takeKeyboard = async () => {
    focused = hidden
    await vi.advanceTimersByTimeAsync(50)
    return focused === hidden
  }
  expect(await takeKeyboard()).toBe(true)
  await cover(true, page.children[1])
  takeCalls()
  expect([await takeKeyboard(), await takeKeyboard(), takeCalls()]).toEqual([false, false, []])
  await takeKeyboard()
  expect(takeCalls()).toEqual(['hidden out'])
  await cover(false, page.children[1])
  expect(takeCalls()).toEqual(['hidden in'])
  focus.mockRestore()
})
