/*
 * Tests how notices replace each other and make room, reading the presenter's signal directly
 * without any host.
 */
import { expect, test } from 'vitest'
import { createToastPresenter } from './createToastPresenter'

test('a notice that says the same again takes the earlier one’s place', () => {
  const { notices, show } = createToastPresenter()
  const closed: string[] = []
  const say = (saying: string, name: string) =>
    show({ saying, duration: 5000, renderContent: () => name, onClose: () => closed.push(name) })
  const shown = () => notices.get().map(({ id, renderContent }) => [id, renderContent({ width: 0 })])

  const first = say('Copied', 'first')
  say('Saved', 'saved')
  say('Copied', 'second')
  // The replaced notice has already left the list, so its late close does nothing: 'second' stays,
  // and 'first' is recorded once.
  first.close()
  // The second 'Copied' inherits id 0 but joins at the end, behind 'saved'.
  expect(shown()).toEqual([
    [1, 'saved'],
    [0, 'second'],
  ])
  expect(closed).toEqual(['first'])
})

test('a page that needs the room ends what went well, and nothing else', () => {
  const { notices, show, makeRoom } = createToastPresenter()
  const say = (name: string, isPraise?: boolean) =>
    show({ duration: 5000, isPraise, renderContent: () => name })
  say('Submitted', true)
  say('Failed')
  say('Connected', true)
  makeRoom()
  expect(notices.get().map(({ renderContent }) => renderContent({ width: 0 }))).toEqual(['Failed'])
})
