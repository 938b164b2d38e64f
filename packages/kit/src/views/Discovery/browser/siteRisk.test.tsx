/*
 * Tests that the icon belongs to the address now shown, even if checks are answered out of order,
 * and that verdicts are worded as expected. The server call is replaced by promises that the test
 * resolves by hand, so the order of the answers is fixed and no timing is involved.
 */
import { act, cleanup, render, renderHook, waitFor } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { appLocale } from '@shared/locale/appLocale'
import type { HostSecurity } from '@shared/types/hostSecurity'
import { describeHostSecurity } from './describeHostSecurity'
import { useUrlRiskConfig } from './useUrlRiskConfig'

// Testing Library cleans up by itself only where afterEach is a global, and here it is imported.
// Without this, rendered hooks would live on into the next test.
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const { High, Medium, Security, Unknown } = EHostSecurityLevel

/**
 * The sources are given as name and level; their order here is the order in which the names are
 * joined later.
 */
const createAnswer = (level: EHostSecurityLevel, sources: Record<string, EHostSecurityLevel> = {}) => ({
  host: '',
  level,
  attackTypes: [],
  phishingSite: false,
  alert: '',
  projectName: '',
  checkSources: Object.entries(sources).map(([name, riskLevel]) => ({ name, riskLevel })),
  createdAt: '',
  dapp: { name: '', logo: '', description: { text: '' }, tags: [], origins: [] },
})

it('shows the mark of the site that is shown, however late the answers are', async () => {
  const answers: Record<string, (answer: HostSecurity) => void> = {}
  answerServerCalls(backgroundApiProxy.backgroundApi, {
    // The promise stays open until the test calls the resolve function kept under the url that was
    // asked for.
    checkHost: ({ url }) => new Promise((resolve) => (answers[url] = resolve)),
  })
  const { result, rerender } = renderHook(useUrlRiskConfig, { initialProps: 'https://slow.example/a' })
  const icon = () => result.current.iconConfig.icon
  const answer = async (site: string, level: EHostSecurityLevel) => {
    // The call must have arrived before it can be answered. The path is given as an array because
    // a plain string would be split at the dots of the host. The keys are bare origins, so this
    // also fails if a path or query is sent along.
    await waitFor(() => expect(answers).toHaveProperty([site]))
    await act(async () => answers[site](createAnswer(level)))
  }

  // The first address is left while its check is still open. Its answer, High, comes after that of
  // the second site and must not replace the verified mark.
  rerender('https://fast.example/?token=secret')
  await answer('https://fast.example', Security)
  await answer('https://slow.example', High)
  await waitFor(() => expect(icon()).toBe('BadgeVerifiedSolid'))
  // Another page of the same origin has its mark at once, without waiting, whereas the new origin
  // after it starts with the loader. Four addresses thus lead to three checks.
  rerender('https://fast.example/next')
  expect(icon()).toBe('BadgeVerifiedSolid')
  rerender('https://third.example/')
  expect(icon()).toBe('LoaderOutline')
  await answer('https://third.example', Unknown)
  // A login in the address is nobody's business.
  expect(Object.keys(answers)).toHaveLength(3)
})

// In the second row the source's level differs from the overall one, so no name follows. In the
// third it agrees, but Unknown never lists names.
it.each<[string, HostSecurity | undefined]>([
  ['Dangerous site from A & C', createAnswer(High, { A: High, B: Medium, C: High })],
  ['Suspicious site', createAnswer(Medium, { A: High })],
  ['Unknown', createAnswer(Unknown, { A: Unknown })],
  ['Unknown', undefined],
])('says "%s"', (text, hostSecurity) => {
  const { securityStatus, securityElement } = describeHostSecurity(hostSecurity, appLocale.intl)
  expect(securityStatus).toBe(hostSecurity?.level ?? Unknown)
  expect(render(securityElement).container.textContent).toBe(text)
})
