const { withMainActivity } = require('expo/config-plugins');

/**
 * Android saves the screen's fields each time the app leaves it, with their last twenty texts for "undo". One long text may
 * be more than it takes, at which it ends the app. Nothing ever reads what was saved.
 */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!contents.includes(method))
      mod.modResults.contents = contents.replace(/^class MainActivity .*\n/m, `$&${method}`);
    return mod;
  });

const method = `  override fun onSaveInstanceState(outState: Bundle) {
    super.onSaveInstanceState(outState)
    outState.clear()
  }

`;
