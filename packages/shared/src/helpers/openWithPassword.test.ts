import { expect, it } from 'vitest'
import { IncorrectMasterPassword, IncorrectPassword } from '../errors'
import { openWithPassword } from './openWithPassword'

it.each([
  { madeWith: 'Мой пароль 2026', typed: 'Мой пароль 2026', opened: { isShortened: false } },
  { madeWith: '  2026', typed: 'Мой пароль 2026', opened: { isShortened: true } },
  { madeWith: 'Мой пароль 2026', typed: 'Ваша собака 2026', opened: undefined },
  { madeWith: '', typed: 'пароль', opened: undefined },
])('what was made with "$madeWith" and "$typed"', async ({ madeWith, typed, opened }) => {
  for (const Wrong of [IncorrectPassword, IncorrectMasterPassword]) {
    const open = async (password: string) => {
      if (password !== madeWith) throw new Wrong()
    }
    const opening = openWithPassword({ password: typed, open })
    if (opened) expect(await opening).toEqual(opened)
    else await expect(opening).rejects.toThrow(Wrong)
  }
})
