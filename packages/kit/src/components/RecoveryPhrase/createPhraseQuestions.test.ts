/*
 * Checks the questions over several attempts, since each draw is random and a single one could
 * pass by luck.
 */
import { expect, it } from 'vitest'
import { createPhraseQuestions } from './createPhraseQuestions'

it('has one right choice among different words, also for a phrase that repeats one', () => {
  // Has only two different words, so the third choice must come from the word list.
  const words = [...Array.from({ length: 11 }, () => 'test'), 'junk']
  for (let attempt = 0; attempt < 20; attempt++) {
    const questions = createPhraseQuestions({ words })
    expect(new Set(questions.map(({ index }) => index)).size).toBe(3)
    for (const { index, answer, choices } of questions) {
      expect(answer).toBe(words[index])
      expect(choices).toContain(answer)
      expect(new Set(choices).size).toBe(3)
    }
  }
})
