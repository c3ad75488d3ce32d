const {DefaultReporter} = require('@jest/reporters');

/** Prints only failures, without the console output of the tests. */
module.exports = class extends DefaultReporter {
  printTestFileHeader(path, config, result) {
    const hasFailed = ({status, retryReasons}) => status === 'failed' || retryReasons?.length > 0;
    if (result.testExecError || result.testResults.some(hasFailed))
      super.printTestFileHeader(path, config, {...result, console: undefined});
  }
};
