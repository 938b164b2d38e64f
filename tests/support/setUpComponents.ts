import { cleanup, configure } from '@testing-library/react'
import { afterEach } from 'vitest'

// A busy machine takes its time.
configure({ asyncUtilTimeout: 15_000 })

// What a test left on the page must not act after the page is gone.
afterEach(cleanup)
