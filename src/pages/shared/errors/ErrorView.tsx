/*
 * Draws one failure: a title, a message, a row for each child and, on request, the stack trace.
 * readFailure first turns whatever was caught into a fixed shape with a list of children, so the
 * drawing needs no type checks. Texts that are blank fall back to those of the language. The
 * children's own children are not drawn.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { Icon } from '@/components/kit';
import { serviceFactory, type UiError } from '@/core/zucore';
import { getErrorStyles } from './getErrorStyles';
import { readFailure } from './readFailure';
import { SubErrorView } from './SubErrorView';

export const ErrorView = observer(function ErrorView({ error = {} }: { error?: UiError }) {
  // Starts collapsed, and a press on the icon flips it for this entry alone.
  const [isExpanded, setIsExpanded] = useState(false);
  const styles = getErrorStyles();
  const texts = serviceFactory.lang.errors;
  // A missing `err` is no special case: it gives a blank stack and no children, and the fallback
  // texts take over.
  const { message, stack, children } = readFailure(error.err);
  return (
    <View role="alert" style={styles.entry}>
      <View style={{ flexDirection: 'row', alignItems: 'flex-start' }}>
        <View style={{ flex: 1 }}>
          <Text style={styles.title}>{error.title || texts.noMessageTitle}</Text>
          <Text selectable style={styles.message}>
            {message || texts.noMessageText}
          </Text>
        </View>
        <Icon
          name="stack-overflow"
          aria-label="Stack trace"
          contextStyles={styles.stackToggle}
          onPress={() => setIsExpanded(!isExpanded)}
        />
      </View>
      {children.map(({ message: text, messageType }, index) => (
        <SubErrorView key={index} message={text} type={messageType} />
      ))}
      {isExpanded && (
        <Text selectable style={styles.stack}>
          {stack || texts.noStacktrace}
        </Text>
      )}
    </View>
  );
});
