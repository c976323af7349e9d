/* oxlint-disable react/immutability -- it has no store, and the runner reaches in from outside */
// The yardstick: the same screens written by hand with react-native-web, as a careful developer would.
import { memo, useState } from 'react';
import { AppRegistry, FlatList, Picker, ScrollView, StyleSheet, Switch, Text, TextInput, View } from 'react-native-web';
import { compile } from './compile';

const HEIGHT = 56;
const styles = StyleSheet.create({
  page: { position: 'absolute', top: 0, bottom: 0, left: 0, right: 0, backgroundColor: '#fff' },
  row: { height: HEIGHT, padding: 8 },
  line: { flexDirection: 'row', flexWrap: 'wrap' },
  half: { flexDirection: 'row', flex: 1 },
  title: { flex: 2, fontWeight: 'bold', fontSize: 13 },
  cell: { flex: 1, fontSize: 13 },
  field: { paddingVertical: 6, paddingHorizontal: 8 },
  label: { color: '#607080', fontSize: 13 },
  value: { fontSize: 13 },
});

const Row = memo(({ record }) => (
  <View style={styles.row}>
    <View style={styles.half}>
      <Text numberOfLines={1} style={styles.title}>
        {record.title}
      </Text>
      <Text numberOfLines={1} style={styles.cell}>
        {record.amount}
      </Text>
      <Text numberOfLines={1} style={styles.cell}>
        {record.state}
      </Text>
    </View>
    <View style={styles.half}>
      <Text numberOfLines={1} style={styles.title}>
        {record.code}
      </Text>
      <Text numberOfLines={1} style={styles.cell}>
        {record.place}
      </Text>
      <Text numberOfLines={1} style={styles.cell}>
        {record.due}
      </Text>
    </View>
  </View>
));

const Field = memo(({ property, record, editing }) => (
  <View style={styles.field}>
    <Text style={styles.label}>{property.label}</Text>
    {editing ? (
      <Editor property={property} record={record} />
    ) : (
      <Text style={styles.value}>{String(record[property.name])}</Text>
    )}
  </View>
));
function Editor({ property, record }) {
  const [value, setValue] = useState(record[property.name]);
  const change = (next) => {
    record[property.name] = next;
    setValue(next);
  };
  if (property.type === 'boolean') return <Switch value={value} onValueChange={change} />;
  if (property.type === 'choice')
    return (
      <Picker selectedValue={value} onValueChange={change}>
        {property.choices.map((choice) => (
          <Picker.Item key={choice} label={choice} value={choice} />
        ))}
      </Picker>
    );
  return (
    <TextInput
      style={styles.value}
      value={String(value)}
      onChangeText={change}
      inputMode={property.type === 'number' ? 'numeric' : 'text'}
    />
  );
}

let sheet;
const draw = (record) =>
  function drawNode(node, index) {
    return node.children ? (
      <View key={index} style={node.row ? [sheet[node.style], styles.line] : sheet[node.style]}>
        {node.children.map(drawNode)}
      </View>
    ) : (
      <Text key={index} style={sheet[node.style]}>
        {node.value ? node.value(record) : node.text}
      </Text>
    );
  };
const compileAll = (node) => {
  if (node.expr) node.value = compile(node.expr);
  node.children?.forEach(compileAll);
};

const List = ({ records }) => (
  <FlatList
    data={records}
    keyExtractor={(_, index) => String(index)}
    initialNumToRender={16}
    getItemLayout={(_, index) => ({ length: HEIGHT, offset: HEIGHT * index, index })}
    renderItem={({ item }) => <Row record={item} />}
  />
);

function Details({ properties, record }) {
  const [editing, setEditing] = useState(false);
  bench.edit = () => setEditing(true);
  return (
    <ScrollView>
      {properties.map((property) => (
        <Field key={property.name} {...{ property, record, editing }} />
      ))}
    </ScrollView>
  );
}

const Document = ({ sections, record }) => <ScrollView>{sections.map(draw(record))}</ScrollView>;

const bench = {
  screens: ['list', 'details', 'document'],
  prepare(kind, content) {
    if (content.styles) sheet = StyleSheet.create(content.styles);
    content.sections?.forEach(compileAll);
    const Screen = { list: List, details: Details, document: Document }[kind];
    AppRegistry.registerComponent('page', () => () => (
      <View style={styles.page}>
        <Screen {...content} />
      </View>
    ));
  },
  show: () => AppRegistry.runApplication('page', { rootTag: document.getElementById('root') }),
};

Object.assign(window, { bench });
