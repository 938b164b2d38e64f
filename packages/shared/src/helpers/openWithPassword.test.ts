import { expect, it } from 'vitest'
import { IncorrectMasterPassword, IncorrectPassword } from '../errors'
import { openWithPassword } from './openWithPassword'

it.each([
  { madeWith: 'Мой пароль 2026', typed: 'Мой пароль 2026', opened: { isShortened: false } },
  { madeWith: '  2026', typed: 'Мой пароль 2026', opened: { isShortened: true } },
  { madeWith: 'Мой пароль 2026', typed: 'Ваша собака 2026', opened: undefined },
  { madeWith: 'Où est le chat\u00A0?', typed: 'Où est le chat ?', opened: { isShortened: false } },
  { madeWith: 'Où est le chat\u202F?', typed: 'Où est le chat ?', opened: { isShortened: false } },
  { madeWith: 'O est le chat?', typed: 'Où est le chat ?', opened: { isShortened: true } },
  { madeWith: 'lamp\u00A0orbit\u00A0cactus', typed: 'lamp orbit cactus', opened: { isShortened: false } },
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
