import { JsonReporter } from 'vitest/node'

/**
 * Vitest's own report names no error outside of tests: a process that dies takes the files along that it had yet to run,
 * and they are missing without a word.
 */
export default class TestReport extends JsonReporter {
  onTestRunEnd(files, errors) {
    this.hasOtherErrors = errors.length > 0
    return super.onTestRunEnd(files)
  }

  writeReport(report) {
    return super.writeReport(JSON.stringify({ ...JSON.parse(report), hasOtherErrors: this.hasOtherErrors }))
  }
}
